/*
 * Connects the panel to one challenge of a set and keeps its requirements and buttons current.
 * initWithZDCSet() stores both and starts observing, init() wires the buttons, and viewDidAppear()
 * does the full drawing; each later change or save renews just the requirements and the buttons'
 * states. Handing in is left to a delegate, whereas clearing the squad, opening the builder and
 * showing a player's bio are done here.
 */
import { resultOf } from '../../core/base/resultOf.ts';
import { UIListEvent, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { confirm, tell } from '../../ui/popups/messages.ts';
import { services, utils } from '../../registries.ts';
import { QVSquadBuilderViewController } from '../../squads/builder/QVSquadBuilderViewController.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { createPlayerBio } from '../details/createPlayerBio.ts';
import type { RewardSelection } from '../details/QVZDCGroupRewardListView.ts';
import { saveChallengeSquad } from '../saveChallengeSquad.ts';
import { QVZDCSquadDetailPanelView } from './QVZDCSquadDetailPanelView.ts';

/** Whoever hands the squad in that a panel is about. */
export interface ZedwickActionDelegate {
  submitChallenge(): void;
}

/** The panel of a challenge's squad: on phones a screen of its own, on tablets beside the pitch. */
export class QVZDCSquadDetailPanelViewController extends KXViewController<QVZDCSquadDetailPanelView> {
  private _set: QVZDCSetEntity | undefined;
  private _challenge: QVZDCChallengeEntity | undefined;
  private _challengeActionDelegate: ZedwickActionDelegate | undefined;

  initWithZDCSet(set: QVZDCSetEntity, challengeId: number): void {
    if (this.initialized) return;
    this._set = set;
    // If the set has no such challenge, the title stays empty, submitting and clearing are
    // switched off, and nothing is drawn on appearing.
    this._challenge = set.getChallenge(challengeId);
    this._challenge?.onDataChange.observe(this, this.onChallengeChanged);
    this._challenge?.onSave.observe(this, this.onChallengeChanged);
    // Comes last because init() calls updateButtons(), which reads _challenge.
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    view.getSquadBuilderButton().addTarget(this, this.openSquadBuilder, EventType.TAP);
    view.getClearSquadButton().addTarget(this, this.clearSquad, EventType.TAP);
    // The delegate is looked up at the tap, so it can be set after init(); without one a tap does
    // nothing.
    view.getExchangeButton().addTarget(this, () => this._challengeActionDelegate?.submitChallenge(), EventType.TAP);
    view.addTarget(this, this._eTableCellSelected, UIListEvent.ROW_SELECT);
    this.updateButtons();
  }

  protected override _getViewInstanceFromData(): QVZDCSquadDetailPanelView {
    return new QVZDCSquadDetailPanelView();
  }

  protected override _getTelemetryId(): string {
    return 'ZDC Squad Details';
  }

  override getNavigationTitle(): string {
    return this._challenge?.name ?? '';
  }

  setZedwickActionDelegate(delegate: ZedwickActionDelegate): void {
    this._challengeActionDelegate = delegate;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const [set, challenge] = [this._set, this._challenge];
    if (!set || !challenge) return;
    this.getView().render(challenge, set.awards, true, set.isSingleChallenge);
    this.updateButtons();
  }

  override async loadAnew(): Promise<void> {
    if (!this._challenge) return;
    // Waits for the refresh, so that the panel is drawn from what it brought; its outcome is not
    // looked at here.
    await resultOf(services.ZDC.refreshSquad(this._challenge));
    this.onChallengeChanged();
  }

  /**
   * Observing lasts from initWithZDCSet() to here, not just while the panel is on screen.
   */
  override dealloc(): void {
    this._challenge?.onDataChange.unobserve(this);
    this._challenge?.onSave.unobserve(this);
    super.dealloc();
  }

  private onChallengeChanged(): void {
    if (this._challenge) this.getView().setRequirements(this._challenge, true);
    this.updateButtons();
  }

  private updateButtons(): void {
    const challenge = this._challenge;
    // Without a challenge or a squad the list is empty, and clearing is off. With 11 slots in it,
    // a single valid one is enough to switch clearing on.
    const slots = challenge?.squad?.getNonBrickSlots(true) ?? [];
    this.getView().toggleExchangeState(challenge?.canSubmit() ?? false);
    this.getView().toggleClearState(slots.some((slot) => slot.isValid()));
  }

  private openSquadBuilder(): void {
    const challenge = this._challenge;
    if (!challenge) return;
    const builder = new QVSquadBuilderViewController();
    builder.initWithChallenge(challenge);
    this.getNavigationController()?.pushViewController(builder, true);
  }

  private async clearSquad(): Promise<void> {
    const challenge = this._challenge;
    if (!challenge || !(await confirm(utils.PopupManager.Confirmations.CLEAR_SQUAD))) return;
    // A falsy answer from removeAllItems() ends it here, with nothing saved and nothing told; the
    // message below waits for a save that succeeded.
    if (!challenge.squad?.removeAllItems()) return;
    if (await saveChallengeSquad(challenge)) tell(UINotificationType.NEUTRAL, 'notification.squad.cleared');
  }

  private _eTableCellSelected(_view: object, _event: string, { item }: RewardSelection): void {
    // An item may yield no bio; the selection then has no effect.
    const bio = createPlayerBio(item);
    if (bio) this.getNavigationController()?.pushViewController(bio, true);
  }
}
