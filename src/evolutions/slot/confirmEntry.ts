import { aboutItems } from '../../cards/aboutItems.ts';
import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { services } from '../../registries.ts';
import { askInPopup } from '../../ui/popups/askInPopup.ts';
import { QVAcademyUtils } from '../data/QVAcademyUtils.ts';
import type { QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';

/** Whether some upgrade stops short, since it would take the player over its limit. */
function goesOverLimit({ levels, player }: QVAcademySlotEntity): boolean {
  return levels.some(({ awards }, index) => {
    const before = levels[index - 1]?.boostedPlayer ?? player;
    return awards.some((award) => {
      const { maxValue = 0, value = 0 } = award;
      const step = award.isTraitBonus() || award.isPositionBonus() ? 1 : value;
      return maxValue > 0 && QVAcademyUtils.getPlayerFinalStatValue(before, award) + step > maxValue;
    });
  });
}

/** Who can be sold until now can't be any more. */
function getDescriptionKey({ player, timed }: QVAcademySlotEntity): string {
  const key = timed ? 'evo.unlock.timed.desc' : 'evo.unlock.desc';
  return player.isTradeable() ? key : `${key}.untradeable`;
}

/** Asks before a player goes into an evolution: he or she can't be sold any more. Without a currency it is free. */
export async function confirmEntry(slot: QVAcademySlotEntity, currency?: GameCurrency): Promise<boolean> {
  const { Localization } = services;
  const { gender } = slot.player;
  const { name } = slot.player.getStaticData();
  const args = [slot.slotName, name];
  const hasNewLook = slot.getVanityRarityDTO() !== undefined || slot.hasCosmeticRewards();
  const body = [
    Localization.localize(getDescriptionKey(slot), args, { gender }),
    ...(hasNewLook ? [Localization.localize('popup.confirmSlot.cosmeticOverrideWarning')] : []),
    ...(slot.isRepeatable() && !slot.hasUnlimitedRepetitions()
      ? [Localization.localize('popup.confirmSlot.repeatableWarning')]
      : []),
  ];
  const { isConfirmed } = await askInPopup({
    title: Localization.localize('evo.unlock.title'),
    body: body.join('\n'),
    warning: goesOverLimit(slot)
      ? Localization.localize('popup.confirmSlot.reachedMaxStat', args, { gender })
      : undefined,
    subject: { ...aboutItems([slot.player], currency && slot.getPrice(currency)), currency },
    confirm: Localization.localize('academy.slot.btn.confirmplayer', [], { gender }),
    cancel: Localization.localize('common.dialog.cancel'),
  });
  return isConfirmed;
}
