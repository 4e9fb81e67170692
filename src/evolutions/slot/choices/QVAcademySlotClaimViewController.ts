/*
 * Narrows the rewards screen to the one level that can be claimed, and claims the award the user
 * picks. A confirmed choice goes first through an optional question, then through the request, and
 * its answer ends in the callback set from outside. The class does not look at whether the claim
 * succeeded; that falls to the callback.
 */
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { UserSettingsKey } from '../../../core/constants/UserSettingsKey.ts';
import { askInPopup } from '../../../ui/popups/askInPopup.ts';
import { services } from '../../../registries.ts';
import { QVAcademyAwardSelectionDTO } from '../../data/records/QVAcademyAwardSelectionDTO.ts';
import type { QVAcademyLevelEntity } from '../../data/records/QVAcademyLevelEntity.ts';
import type { QVAcademySlotEntity } from '../../data/records/QVAcademySlotEntity.ts';
import type { ChoicePreview, SlotClaim } from '../../data/requests/academyAnswers.ts';
import { QVAcademySlotRewardsViewController } from './QVAcademySlotRewardsViewController.ts';

/**
 * Stored as true once the user no longer wants the question, so true means skip it.
 */
const { EVO_MULTICHOICE_CLAIM_CONFIRM_DISPLAYED } = UserSettingsKey;

/** Has the user choose the awards of the level that is done, and claims them. What comes of it is for the screen below. */
export class QVAcademySlotClaimViewController extends QVAcademySlotRewardsViewController {
  protected override readonly _confirmKey = 'common.dialog.select';
  private onClaimConfirmed: ((answer: QVServiceResponseDTO<SlotClaim>) => void) | undefined;

  /**
   * There is room for one callback, so a later call replaces the earlier one. It should be set
   * before the user can confirm, or the answer goes nowhere.
   */
  setOnClaimConfirmed(callback: (answer: QVServiceResponseDTO<SlotClaim>) => void): void {
    this.onClaimConfirmed = callback;
  }

  override dealloc(): void {
    // A claim may still be under way when the screen closes. With the callback cleared, its late
    // answer is dropped by the `?.` in executeClaim.
    this.onClaimConfirmed = undefined;
    super.dealloc();
  }

  /**
   * Gives the position in `slot.levels`, not the level's number: if the second level is claimable,
   * the result is 1. Without a claimable level it falls back to 0.
   */
  protected override _getFirstLevelIndex(slot: QVAcademySlotEntity): number {
    const level = slot.getClaimableLevel();
    return level ? slot.levels.indexOf(level) : 0;
  }

  /**
   * The same index as the first, so the range holds exactly one level and the user cannot move on
   * to others.
   */
  protected override _getLastLevelIndex(slot: QVAcademySlotEntity): number {
    return this._getFirstLevelIndex(slot);
  }

  protected override _requestChoices(
    slot: QVAcademySlotEntity,
    { id, selectedAwardIndex }: QVAcademyLevelEntity,
  ): Promise<QVServiceResponseDTO<ChoicePreview>> {
    // The preview is requested for the award already selected on the level, which need not be the
    // one the user claims in the end.
    const selection = new QVAcademyAwardSelectionDTO(id, selectedAwardIndex);
    return resultOf(this.viewmodel.selectLevelAward(slot.id, selection, true));
  }

  protected override async _confirmChoice(slot: QVAcademySlotEntity, awardIndex: number): Promise<void> {
    // The level is looked up before the question is asked, so the claim is for the level that was
    // current then, even if the index changes while the popup is open. An index without a level
    // ends here with no question.
    const level = slot.levels[this.currentLevelIndex];
    if (level && (await this.confirmClaim())) await this.executeClaim(slot.id, level.id, awardIndex);
  }

  /**
   * Reached only after consent. The answer is handed on unexamined, so a failure reported in it
   * gets to the callback too.
   */
  private async executeClaim(slotId: number, levelId: number, awardIndex: number): Promise<void> {
    const answer = await resultOf(this.viewmodel.claimSlotReward(slotId, levelId, awardIndex));
    this.onClaimConfirmed?.(answer);
  }

  /** A choice is for good, so the user is asked, as long as he or she wants that. */
  private async confirmClaim(): Promise<boolean> {
    const { Localization, UserSettings } = services;
    // With the question switched off, this counts as consent and no popup opens.
    if (UserSettings.parseBool(UserSettings.getItem(EVO_MULTICHOICE_CLAIM_CONFIRM_DISPLAYED))) return true;
    const { isConfirmed, asksAgain } = await askInPopup({
      title: Localization.localize('academy.claim.confirmRewardSelection.title'),
      body: Localization.localize('academy.claim.confirmRewardSelection.message'),
      confirm: Localization.localize('common.dialog.ok'),
      cancel: Localization.localize('common.dialog.cancel'),
      canBeSwitchedOff: true,
    });
    // Saved only on consent, so ticking the box and then cancelling changes nothing. The value is
    // inverted: asksAgain false stores true, and the next claim skips the question.
    if (isConfirmed) UserSettings.setItem(EVO_MULTICHOICE_CLAIM_CONFIRM_DISPLAYED, !asksAgain);
    return isConfirmed;
  }
}
