/*
 * Loads what each award of a level would make of the player, shows the results as cards and
 * collects the picks. `showLevel` requests and displays one level, `showChoice` fills the panel
 * for the card in front, and `onContinue` hands its award to `_confirmChoice`, which goes on to
 * the next level or finishes. First load, back and continue all run through `work`, as each may
 * change the current level. Levels count from 0 in here, but from 1 in the texts and in the
 * selection that is sent.
 */
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { QVItemInfoStateViewModel } from '../../../cards/QVItemInfoStateViewModel.ts';
import { getBackButtonEventController } from '../../../core/appMain.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { UIItemInfoState } from '../../../core/constants/interfaceEnums.ts';
import type { Outcome } from '../../../ui/popups/messages.ts';
import type { ItemId, QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { holdTaps } from '../../../ui/base/presentation/holdTaps.ts';
import { BackButtonPriority } from '../../../ui/layers/BackButtonPriority.ts';
import { QVAcademyUtils } from '../../data/QVAcademyUtils.ts';
import type { QVAcademyViewModel } from '../../data/QVAcademyViewModel.ts';
import { QVAcademyAwardSelectionDTO } from '../../data/records/QVAcademyAwardSelectionDTO.ts';
import type { QVAcademyLevelEntity } from '../../data/records/QVAcademyLevelEntity.ts';
import type { QVAcademySlotEntity } from '../../data/records/QVAcademySlotEntity.ts';
import type { ChoicePreview } from '../../data/requests/academyAnswers.ts';
import { OneAtATime } from '../../../core/base/OneAtATime.ts';
import { explainPreview } from '../../parts/refusals.ts';
import { QVAcademyUpgradeViewFactory } from '../../parts/QVAcademyUpgradeViewFactory.ts';
import { QVAcademySlotRewardsView } from './QVAcademySlotRewardsView.ts';

/** One of the awards of a level. */
interface Choice {
  /**
   * The key of the award in the level's `userSelectableAwards`, not a position in the carousel:
   * with the keys 1 and 2, award 2 is the card at position 1.
   */
  readonly awardIndex: number;
  /** As the choice would leave him or her. */
  readonly player: QVItemEntity;
}

/**
 * Has the user choose the awards of the selected evolution, level by level from the current one on. The choices count once all
 * of them are made or, in an evolution that has begun, one by one.
 */
export class QVAcademySlotRewardsViewController extends KXViewController<QVAcademySlotRewardsView> {
  /** For whom the user chooses. */
  previewItemId: ItemId | undefined;
  protected currentLevelIndex = 0;
  /** The text of the button after the last level. */
  protected readonly _confirmKey: string = 'common.dialog.confirm';
  private readonly work = new OneAtATime();
  /**
   * Has to stay above `formerInfo`: fields are initialised in order, and that one reads this one.
   */
  private readonly itemInfoVm = new QVItemInfoStateViewModel(services.UserSettings);
  /** The side that cards show outside of this choice. */
  private readonly formerInfo = this.itemInfoVm.getState();
  /** What was chosen for each level; levels before the current one have no entry. */
  private readonly selections: number[] = [];
  private choices: readonly Choice[] = [];
  /**
   * A position in `choices`; `onContinue` uses it to find the award of the card in front.
   */
  private carouselCurrentIndex = 0;
  private onConfirm: (() => void) | undefined;

  constructor(protected readonly viewmodel: QVAcademyViewModel) {
    super();
  }

  protected override _getViewInstanceFromData(): QVAcademySlotRewardsView {
    return new QVAcademySlotRewardsView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { BACK, CAROUSEL_SCROLLED, CONTINUE, EXIT } = QVAcademySlotRewardsView.Event;
    const view = this.getView();
    view.addTarget(this, this.exit, EXIT);
    // The button is hidden on the first level. Even an index of -1 would do nothing, since
    // `showLevel` returns when there is no such level.
    view.addTarget(this, () => this.work.run(() => this.showLevel(this.currentLevelIndex - 1)), BACK);
    view.addTarget(this, () => this.work.run(() => this.onContinue()), CONTINUE);
    view.addTarget(
      this,
      (_, _event, { index }: { readonly index: number }) => this.showChoice(index),
      CAROUSEL_SCROLLED,
    );
    // One chooses for good: the side that cards show elsewhere may tell neither rating nor position.
    this.itemInfoVm.setState(UIItemInfoState.MAIN);
    const infoButton = view.getItemInfoSwitchButton();
    infoButton.setCurrentState(this.itemInfoVm.getState());
    // The view model holds the state and moves it on; the button is merely told the result.
    infoButton.addTarget(this, () => infoButton.setCurrentState(this.itemInfoVm.nextState()), EventType.TAP);
  }

  /** Called once the choices count. */
  setOnConfirm(callback: () => void): void {
    this.onConfirm = callback;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    getBackButtonEventController()?.registerDelegate(this, BackButtonPriority.POPUP);
    const slot = this.viewmodel.getSelectedSlot();
    // Runs at each appearance, so the user then starts at the first level again. `selections`
    // survive that and bring earlier picks back to the front.
    if (slot) void this.work.run(() => this.showLevel(this._getFirstLevelIndex(slot)));
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    getBackButtonEventController()?.unregisterDelegate(this, BackButtonPriority.POPUP);
  }

  handleBackButtonEvent(): void {
    this.exit();
  }

  override dealloc(): void {
    getBackButtonEventController()?.unregisterDelegate(this, BackButtonPriority.POPUP);
    this.onConfirm = undefined;
    // Has to come before the view model is released, as it is what writes the setting back.
    this.itemInfoVm.setState(this.formerInfo);
    this.itemInfoVm.dealloc();
    super.dealloc();
  }

  /**
   * Turns a number that counts from 1 into an index: an evolution at level 2 starts at index 1.
   */
  protected _getFirstLevelIndex(slot: QVAcademySlotEntity): number {
    return slot.getCurrentLevelNumber() - 1;
  }

  protected _getLastLevelIndex(slot: QVAcademySlotEntity): number {
    return slot.getTotalLevels() - 1;
  }

  protected _requestChoices(
    slot: QVAcademySlotEntity,
    _level: QVAcademyLevelEntity,
  ): Promise<QVServiceResponseDTO<ChoicePreview>> {
    // Asks with the picks of the earlier levels only, as the current one is still open: at index 2
    // two entries are sent, at index 0 none.
    const { currentLevelIndex, viewmodel } = this;
    const itemId = this.previewItemId ?? slot.getPlayerItemId();
    const earlier = this.listSelections(slot, currentLevelIndex);
    return resultOf(viewmodel.getSlotRewardsPreview(slot.id, itemId, currentLevelIndex, earlier, true));
  }

  /** Goes on with the next level or, after the last one, with what the choices are for. */
  protected async _confirmChoice(slot: QVAcademySlotEntity, awardIndex: number): Promise<void> {
    // Taken once at the start, so that the steps after each `await` still refer to the level that
    // was confirmed.
    const { currentLevelIndex, selections, viewmodel } = this;
    // Kept before anything is sent, so that `listSelections` below includes it and a later step
    // back finds it.
    selections[currentLevelIndex] = awardIndex;
    const isLast = currentLevelIndex === this._getLastLevelIndex(slot);
    if (slot.isStarted()) {
      // The selection counts levels from 1, so index 0 is sent as level 1.
      const selection = new QVAcademyAwardSelectionDTO(currentLevelIndex + 1, awardIndex);
      const answer = await resultOf(viewmodel.selectLevelAward(slot.id, selection));
      // A refusal ends the whole choice, even between two levels, and `onConfirm` isn't called.
      if (!answer.success) return this.leave(answer, slot);
    }
    if (!isLast) return this.showLevel(currentLevelIndex + 1);
    // Until now the picks existed only in `selections`. This request carries them all: after the
    // third level with the picks 2, 1 and 1 it sends [2, 1, 1].
    if (!slot.isStarted()) {
      const itemId = this.previewItemId ?? slot.getPlayerItemId();
      const all = this.listSelections(slot, currentLevelIndex + 1);
      const answer = await resultOf(viewmodel.getSlotRewardsPreview(slot.id, itemId, currentLevelIndex, all));
      if (!answer.data) return this.leave(answer, slot);
    }
    // Taken out before leaving, because `dealloc` clears the field and leaving may lead to it.
    const { onConfirm } = this;
    this.exit();
    onConfirm?.();
  }

  /**
   * The way out for answers that can't be used: the screen closes first, then the reason is
   * explained.
   */
  private leave(answer: Outcome, slot: QVAcademySlotEntity): void {
    this.exit();
    explainPreview(answer, slot);
  }

  private exit(): void {
    this.getParentViewController()?.dismissViewController(true);
  }

  /** Levels that the user didn't come to keep the choice that they have. */
  private listSelections({ levels }: QVAcademySlotEntity, count: number): number[] {
    // `??` fills the gaps in `selections`. If the user began at index 1 and picked 2 there, a
    // count of 2 gives the first level's own `selectedAwardIndex`, then 2.
    return levels.slice(0, count).map((level, index) => this.selections[index] ?? level.selectedAwardIndex);
  }

  private async showLevel(index: number): Promise<void> {
    const { Localization } = services;
    const slot = this.viewmodel.getSelectedSlot();
    const level = slot?.levels[index];
    if (!slot || !level) return;
    // Has to be set before the request, since `_requestChoices` reads it from the field.
    this.currentLevelIndex = index;
    const answer = await this._requestChoices(slot, level);
    // The user may have closed the screen while the answer was on its way; then nothing is shown
    // or explained.
    if (!this.isViewDisplayed()) return;
    const players = Object.entries(answer.data?.recalculatedChoices ?? {}); // in ascending order, as their keys are numbers
    // Covers a failed request as well as an answer without choices, as both end up as an empty
    // list.
    if (players.length === 0) return this.leave(answer, slot);
    const view = this.getView();
    const isLast = index === this._getLastLevelIndex(slot);
    view.setDescription(
      Localization.localize('academy.slot.reward.preview.description', [index + 1, slot.getTotalLevels()]),
    );
    view.setNavigation(
      index > this._getFirstLevelIndex(slot),
      Localization.localize(isLast ? this._confirmKey : 'common.dialog.select'),
    );
    this.choices = players.map(([key, player]) => ({ awardIndex: Number(key), player }));
    // A pick made on this screen comes before the one that the slot holds, so going back shows the
    // user's own card.
    const wanted = this.selections[index] ?? level.selectedAwardIndex;
    // `findIndex` gives -1 when the wanted award isn't offered; `Math.max` turns that into the
    // first card.
    const start = Math.max(
      0,
      this.choices.findIndex(({ awardIndex }) => awardIndex === wanted),
    );
    view.setCarouselItems(
      this.choices.map(({ player }) => player),
      start,
    );
    // Fills the panel without waiting for a scroll, and resets `carouselCurrentIndex`, which still
    // belongs to the former level.
    this.showChoice(start);
    holdTaps(view.getRootElement()); // the button for this level lies where that for the former one lay
  }

  private showChoice(index: number): void {
    const level = this.viewmodel.getSelectedSlot()?.levels[this.currentLevelIndex];
    const choice = this.choices[index];
    // An index without a choice changes nothing, so `carouselCurrentIndex` keeps its last valid
    // position.
    if (!level || !choice) return;
    this.carouselCurrentIndex = index;
    const { awardIndex, player } = choice;
    // An award for which the factory has no row adds an empty list, which `flatMap` drops; a key
    // without awards leaves the panel with just its title.
    const rows = (level.userSelectableAwards.get(awardIndex) ?? []).flatMap((award) => {
      const finalValue = QVAcademyUtils.getPlayerFinalStatValue(player, award);
      return QVAcademyUpgradeViewFactory.createLevelStatRow(award, finalValue, player.gender) ?? [];
    });
    const title = services.Localization.localize('academy.slot.reward', [awardIndex]);
    // Compared with the slot, not with `selections`: in an evolution that hasn't begun, a new pick
    // isn't marked when the user goes back to it.
    this.getView().setRewards(title, rows, awardIndex === level.selectedAwardIndex);
  }

  private async onContinue(): Promise<void> {
    const slot = this.viewmodel.getSelectedSlot();
    // Undefined until a level has loaded; continuing then does nothing.
    const choice = this.choices[this.carouselCurrentIndex];
    if (slot && choice) await this._confirmChoice(slot, choice.awardIndex);
  }
}
