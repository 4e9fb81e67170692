import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXDialogView } from '../../ui/popups/KXDialogView.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';
import { QVAcademyUtils } from '../data/QVAcademyUtils.ts';
import type { QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';

/** Whether some upgrade stops short, since the player is there already. */
function hasReachedLimit({ levels }: QVAcademySlotEntity): boolean {
  return levels.some(({ awards, boostedPlayer }) =>
    awards.some((award) => {
      const { maxValue = Infinity } = award;
      return maxValue > 0 && maxValue <= QVAcademyUtils.getPlayerFinalStatValue(boostedPlayer, award);
    }),
  );
}

function describeEntry(slot: QVAcademySlotEntity, currency: GameCurrency | undefined): string {
  const { Localization } = services;
  const { slotName, timed, player } = slot;
  const { name } = player.getStaticData();
  if (!currency) {
    return timed
      ? Localization.localize('evo.unlock.timed.desc', [slotName, name])
      : Localization.localize('evo.unlock.desc', [slotName, name]);
  }
  const args = [slotName, Localization.localizeNumber(slot.getPrice(currency)), name];
  if (currency === GameCurrency.POINTS) {
    return timed
      ? Localization.localize('evo.unlock.timed.points.desc', args)
      : Localization.localize('evo.unlock.points.desc', args);
  }
  return timed
    ? Localization.localize('evo.unlock.timed.coins.desc', args)
    : Localization.localize('evo.unlock.coins.desc', args);
}

/** Asks before a player goes into an evolution: he or she can't be sold any more. Without a currency it is free. */
export function confirmEntry(slot: QVAcademySlotEntity, currency?: GameCurrency): Promise<boolean> {
  const { Localization } = services;
  const { gender } = slot.player;
  const hasNewLook = slot.getVanityRarityDTO() !== undefined || slot.hasCosmeticRewards();
  const message = [
    describeEntry(slot, currency),
    ...(hasNewLook ? [Localization.localize('popup.confirmSlot.cosmeticOverrideWarning')] : []),
    ...(slot.isRepeatable() ? [Localization.localize('popup.confirmSlot.repeatableWarning')] : []),
  ];
  const dialog = new KXDialogViewController({
    type: KXDialogView.Type.MESSAGE,
    title: Localization.localize('evo.unlock.title'),
    message: message.join(' '),
    ...(hasReachedLimit(slot) && {
      secondaryMessage: Localization.localize('popup.confirmSlot.reachedMaxStat', [], { gender }),
    }),
    continueOption: { labelEnum: UIDialogOptions.OK },
    cancelOption: { labelEnum: UIDialogOptions.CANCEL },
  });
  const answer = new Promise<boolean>((resolve) =>
    dialog.onExit.observe(dialog, (_, option) => resolve(option === UIDialogOptions.OK)),
  );
  gPopupClickShield.setActivePopup(dialog);
  return answer;
}
