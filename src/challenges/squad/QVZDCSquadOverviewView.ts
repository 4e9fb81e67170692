/*
 * Adapts the general squad view to a challenge: one dock on the left holds substitutes and
 * reserves together, and on the right a tab acts as the submit button instead of opening a dock.
 * The parent's hooks build the banner and the tabs and fill the slots, while updateChallenge()
 * sets the progress and the state of the submit tab. It has to come after the tabs have been
 * built.
 */
import { UISquadTabTypes } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { QVSquadOverviewView } from '../../squads/overview/QVSquadOverviewView.ts';
import { QVSquadSlotDockView } from '../../squads/overview/QVSquadSlotDockView.ts';
import { QVSquadTabButtonControl } from '../../squads/overview/QVSquadTabButtonControl.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import { QVZDCSquadSummaryBannerView } from './QVZDCSquadSummaryBannerView.ts';
import type { QVZDCSummaryProgressView } from './QVZDCSummaryProgressView.ts';

/** The squad for a challenge: the bench is a place to keep players at hand, and beside it is the button to hand in. */
export class QVZDCSquadOverviewView extends QVSquadOverviewView {
  /** The user asks what the challenge demands. */
  static readonly REQUIREMENT_SELECT = 'zdcRequirementSelect';

  override renderManager = false;
  private banner: QVZDCSquadSummaryBannerView | undefined;

  /**
   * Undefined until _createSummaryPanel() has run.
   */
  getRequirementsButton(): QVZDCSummaryProgressView | undefined {
    return this.banner?.getRequirementsButton();
  }

  updateChallenge(challenge: QVZDCChallengeEntity): void {
    const { Localization } = services;
    this.banner?.setChallengeProgress(challenge.getNumberOfRequirementsMet(), challenge.getNumberOfRequirements());
    // Text and state are set apart: the text depends on expiry alone, so a squad that is still
    // incomplete shows the submit text on a tab that is switched off.
    this._rightTab.setText(
      Localization.localize(challenge.hasExpired() ? 'zdc.sets.expired' : 'zdc.squad.button.submit'),
    );
    this._rightTab.setInteractionState(challenge.canSubmit());
  }

  protected override _createSummaryPanel(): QVZDCSquadSummaryBannerView {
    this.banner = new QVZDCSquadSummaryBannerView();
    // Turns the tap into an action of this view, so that listeners need not know the banner.
    this.banner
      .getRequirementsButton()
      .addTarget(this, () => this._triggerActions(QVZDCSquadOverviewView.REQUIREMENT_SELECT), EventType.TAP);
    return this.banner;
  }

  protected override _initTabViews(): void {
    const { Localization } = services;
    const { LEFT_DOCK } = QVSquadOverviewView.DropAreas;
    this._leftTab = this._createTab(Localization.localize('dock.label.workArea'), LEFT_DOCK);
    this._leftTab.setType(UISquadTabTypes.WORK_AREA);
    this._leftTab.assignLeft();
    // Made directly and added by addTab() without a dock, as it has nothing to open; a controller
    // adds the target for its taps.
    this._rightTab = new QVSquadTabButtonControl();
    this._rightTab.init();
    this._rightTab.setText(Localization.localize('zdc.squad.button.submit'));
    this._rightTab.setType(UISquadTabTypes.ACTION_TAB);
    this._rightTab.assignRight();
    this._rightTab.addClass('primary');
    this._leftDock = new QVSquadSlotDockView();
    this._leftDock.init();
    this._leftDock.setIsZDC(true);
    this._shelf.addDock(LEFT_DOCK, this._leftDock, this._leftTab);
    this._shelf.addTab(this._rightTab);
  }

  protected override _setSlots(squad: QVSquadEntity): void {
    const { renderConcepts: renderConcept, renderChemistry, renderRestrictions } = this;
    this._pitch.setSlots(squad.getFieldPlayers(), { renderConcept, renderChemistry, renderRestrictions });
    this._pitch.setLockedSlots(squad.getAllBrickIndices());
    // Substitutes and reserves share the one dock there is; unlike the pitch it is not given
    // renderChemistry.
    this._leftDock.setSlots(squad.getSubAndReservePlayers(), renderConcept, renderRestrictions);
  }

  protected override _setDockInstructions(): void {
    this._leftDock.setInstructions(services.Localization.localize('dock.label.workAreaInstructions'));
  }
}
