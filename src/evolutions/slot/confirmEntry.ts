import { aboutItems } from '../../cards/aboutItems.ts';
import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { services } from '../../registries.ts';
import { askInPopup } from '../../ui/popups/askInPopup.ts';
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
export async function confirmEntry(slot: QVAcademySlotEntity, currency?: GameCurrency): Promise<boolean> {
  const { Localization } = services;
  const { gender } = slot.player;
  const { name } = slot.player.getStaticData();
  const args = [slot.slotName, name];
  const hasNewLook = slot.getVanityRarityDTO() !== undefined || slot.hasCosmeticRewards();
  const body = [
    Localization.localize(slot.timed ? 'evo.unlock.timed.desc' : 'evo.unlock.desc', args, { gender }),
    ...(hasNewLook ? [Localization.localize('popup.confirmSlot.cosmeticOverrideWarning')] : []),
    ...(slot.isRepeatable() && !slot.hasUnlimitedRepetitions()
      ? [Localization.localize('popup.confirmSlot.repeatableWarning')]
      : []),
  ];
  const { isConfirmed } = await askInPopup({
    title: Localization.localize('evo.unlock.title'),
    body: body.join('\n'),
    warning: hasReachedLimit(slot)
      ? Localization.localize('popup.confirmSlot.reachedMaxStat', args, { gender })
      : undefined,
    subject: { ...aboutItems([slot.player], currency && slot.getPrice(currency)), currency },
    confirm: Localization.localize('academy.slot.btn.confirmplayer', [], { gender }),
    cancel: Localization.localize('common.dialog.cancel'),
  });
  return isConfirmed;
}
