/*
 * Works out which buttons an evolution offers at the moment, in what order, and which of them can
 * be pressed. getSlotActions appends to one list as it goes through the slot's state, so the order
 * of its steps is the order of the buttons. An action that doesn't apply is left out, while one
 * that is barred by time or balance is mostly listed as disabled. Nothing is kept between calls,
 * so the list has to be asked for again when the slot, the balance or the time has changed.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { isPhone } from '../../core/appMain.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import type { QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';

/** What the user can do with an evolution. */
export const SlotAction = textEnum({
  CONFIRM_PLAYER: 'confirm-player',
  PREVIEW_PLAYER: 'preview-player',
  BUY_COINS: 'buy-coins',
  BUY_POINTS: 'buy-points',
  RESUME_SLOT: 'resume-slot',
  CANCEL_EVOLUTION: 'cancel-evolution',
  CHANGE_REWARD_SELECTIONS: 'change-reward-selections',
  PLAYER_CHOOSE_SHEET: 'player-choose-sheet',
  /** Nothing yet: it can't be repeated before its time. */
  WAIT: 'wait',
});
/**
 * Shares its name with the object above, so one import serves for both the values and their type.
 */
export type SlotAction = EnumValue<typeof SlotAction>;

/**
 * The text is already localized and, for payments, is just the price. What a tap does has to be
 * decided by the action.
 */
export interface SlotActionButton {
  readonly action: SlotAction;
  readonly text: string;
  readonly isEnabled: boolean;
}

const { CURRENCY_COINS_ENABLED, CURRENCY_POINTS_ENABLED, EVO_REMOVAL_ENABLED } = QVServerSettingsRepository.KEY;
const { ACTIVE, INACTIVE, NOT_STARTED, ON_COOLDOWN, STARTED } = AcademySlotState;
/**
 * A slot in another state than these gets no button for changing its rewards.
 */
const statesWithChoices: readonly AcademySlotState[] = [ACTIVE, INACTIVE, NOT_STARTED, ON_COOLDOWN, STARTED];

function canChangeRewards(slot: QVAcademySlotEntity): boolean {
  // A level that waits to be claimed blocks the change, as does a slot without a player.
  return slot.isMultiChoice && !slot.isEmpty() && !slot.hasClaimableLevel() && statesWithChoices.includes(slot.status);
}

function canCancel(slot: QVAcademySlotEntity): boolean {
  // A timed evolution can be cancelled whatever the server flag says; the others need the flag as
  // well. Both must be cancellable in the first place.
  return slot.isCancellable() && (slot.timed || services.Configuration.checkFeatureEnabled(EVO_REMOVAL_ENABLED));
}

/** The ways to pay for an evolution that are open now. Who can't afford one sees it all the same. */
function getPayments(slot: QVAcademySlotEntity): SlotActionButton[] {
  const { Configuration, Localization, User } = services;
  const user = User.getUser();
  const { COINS, POINTS } = GameCurrency;
  const ways = [
    {
      currency: COINS,
      action: SlotAction.BUY_COINS,
      isOpen: Configuration.checkFeatureEnabled(CURRENCY_COINS_ENABLED),
    },
    {
      currency: POINTS,
      action: SlotAction.BUY_POINTS,
      isOpen: Configuration.checkFeatureEnabled(CURRENCY_POINTS_ENABLED) && !user?.hasUnrecoveredMIRVPointsTransaction,
    },
  ];
  // A price of 0 means that the currency isn't a way to pay, so a free evolution yields no payment
  // buttons. Coins come before points.
  return ways
    .filter(({ currency, isOpen }) => isOpen && slot.getPrice(currency) > 0)
    .map(({ currency, action }) => {
      const price = slot.getPrice(currency);
      // Without a user, or without an entry for the currency, the balance counts as 0. As the
      // prices left here are above 0, the button is then disabled.
      const balance = user?.getCurrencies().find(({ type }) => type === currency)?.amount ?? 0;
      // With a price of 500, a balance of 500 is enough, while 499 shows the button disabled.
      // Expired enrollment disables it whatever the balance.
      const isEnabled = balance >= price && !slot.hasEnrollmentExpired();
      return { action, text: Localization.localizeNumber(price), isEnabled };
    });
}

/** The buttons for an evolution as it is now, the most important first. */
export function getSlotActions(slot: QVAcademySlotEntity): SlotActionButton[] {
  const { Localization } = services;
  const { gender } = slot.player;
  // The two time checks differ in effect: expired enrollment disables a button, while a cooldown
  // that outlasts enrollment removes the preview buttons altogether.
  const isInTime = !slot.hasEnrollmentExpired();
  const canRepeatInTime = !slot.willEnrollmentExpireBeforeCooldownEnds();
  const buttons: SlotActionButton[] = [];
  const add = (action: SlotAction, text: string, isEnabled = true): void =>
    void buttons.push({ action, text, isEnabled });

  // An empty slot never reaches the steps below. Other devices than phones get an empty list for
  // it.
  if (slot.isEmpty()) {
    // On tablets the search stands beside the evolution.
    if (isPhone() && canRepeatInTime)
      add(SlotAction.PREVIEW_PLAYER, Localization.localize('academy.slot.btn.preview'), isInTime);
    return buttons;
  }
  // The sheet stands for both previewing another player and changing the rewards, so when it is
  // offered those two buttons are left out below.
  const hasSheet = isPhone() && slot.hasPreviewPlayer() && canRepeatInTime && canChangeRewards(slot);
  if (slot.hasPreviewPlayer()) {
    buttons.push(...getPayments(slot));
    // A slot locked by purchase offers only its payments here; confirming comes once it is no
    // longer locked.
    if (!slot.isLockedByPurchase()) {
      add(SlotAction.CONFIRM_PLAYER, Localization.localize('academy.slot.btn.confirmplayer', [], { gender }), isInTime);
    }
    if (hasSheet) add(SlotAction.PLAYER_CHOOSE_SHEET, Localization.localize('academy.slot.title.preview_options'));
    else if (isPhone() && canRepeatInTime) {
      add(SlotAction.PREVIEW_PLAYER, Localization.localize('academy.slot.btn.preview_another_player'), isInTime);
    }
  }
  if (slot.status === INACTIVE) {
    add(SlotAction.RESUME_SLOT, Localization.localize('academy.slot.btn.resumeslot'), !slot.hasEndTimeExpired());
  }
  if (canCancel(slot)) add(SlotAction.CANCEL_EVOLUTION, Localization.localize('academy.slot.btn.cancelTimed'));
  if (canChangeRewards(slot) && !hasSheet) {
    add(SlotAction.CHANGE_REWARD_SELECTIONS, Localization.localize('academy.slot.btn.changerewardselections'));
  }
  if (slot.isRepeatable() && slot.isOnCooldown()) {
    // The time left is worked out at this call and put into the text, which doesn't count down by
    // itself.
    const time = Localization.localizeTimeRemaining(slot.getCooldownTimeRemaining());
    add(SlotAction.WAIT, Localization.localize('academy.slot.repeatable.refreshTime', [time]), false);
  }
  return buttons;
}
