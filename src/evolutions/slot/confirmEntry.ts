import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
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

/** Asks before a player goes into an evolution: he or she can't be sold any more. Without a currency it is free. */
export function confirmEntry(slot: QVAcademySlotEntity, currency?: GameCurrency): Promise<boolean> {
  const { Localization } = services;
  const { gender } = slot.player;
  const { name } = slot.player.getStaticData();
  const price = currency && slot.getPrice(currency);
  const args = [slot.slotName, ...(price === undefined ? [] : [Localization.localizeNumber(price)]), name];
  const question = `evo.unlock${slot.timed ? '.timed' : ''}${currency ? `.${currency.toLowerCase()}` : ''}.desc`;
  const hasNewLook = slot.getVanityRarityDTO() !== undefined || slot.hasCosmeticRewards();
  const message = [
    Localization.localize(question, args, { gender, count: price }),
    ...(hasNewLook ? [Localization.localize('popup.confirmSlot.cosmeticOverrideWarning')] : []),
    ...(slot.isRepeatable() ? [Localization.localize('popup.confirmSlot.repeatableWarning')] : []),
  ];
  const dialog = new KXDialogViewController({
    type: KXDialogView.Type.MESSAGE,
    title: Localization.localize('evo.unlock.title'),
    message: message.join(' '),
    ...(hasReachedLimit(slot) && {
      secondaryMessage: Localization.localize('popup.confirmSlot.reachedMaxStat', args, { gender }),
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
