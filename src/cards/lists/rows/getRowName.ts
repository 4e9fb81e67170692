/*
 * Finds the name for an item's row by asking the item for its kind and returning at the first
 * match. Some kinds carry their name in their static data, while others get it from a localization
 * key that an id, an amount or a subtype completes. Misc items go through a second chain of the
 * same form. What no check recognises is called BLANK_STR.
 */
import { APP_YEAR, BLANK_STR } from '../../../core/constants/appConstants.ts';
import type { GrammaticalGender } from '../../../core/texts/grammar.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { services } from '../../../registries.ts';

function getMiscName(item: QVItemEntity): string {
  const { Localization: texts } = services;
  const { amount, description } = item.getStaticData();
  if (item.isFreeCoins()) return texts.localizeCount('card.desc.misc.coins', amount);
  if (item.isFreeXp()) return texts.localizeCount('card.desc.misc.xp', amount);
  if (item.isDraftToken()) return texts.localize('card.desc.misc.drafttoken');
  // For these tokens the description itself is the key to look up.
  if (item.isAcademyUnlockToken() || item.isAcademySlotRepeatToken()) return texts.localize(description);
  if (item.isPremiumPassToken()) {
    // "Season 2" is filled into the long text, while an empty description takes a text that needs
    // no argument.
    return description === ''
      ? texts.localize('card.desc.misc.premiumpasstoken.long.default')
      : texts.localize('card.desc.misc.premiumpasstoken.long', [description]);
  }
  if (item.isEventTokenConsumable()) {
    // `||` makes an empty display name use the fallback too, which `??` would not.
    const token = texts.localize(item.displayName || 'currency.eventToken.fallback');
    return texts.localize('card.desc.misc.eventtokens.long', [token, texts.localizeNumber(amount)]);
  }
  if (item.isFreePack()) {
    const isOnLoan = item.getStaticData().hasLoanPackDescription();
    // The amount of a free pack is no count here but part of the key: 301 gives
    // VOQ_STORE_PACK_301_NAME_MOBILE.
    return texts.localize(isOnLoan ? 'card.desc.FreeLoanPackDesc' : `VOQ_STORE_PACK_${amount}_NAME_MOBILE`);
  }
  return item.isPlayerPickItem() ? texts.localize('card.desc.misc.draftitem') : BLANK_STR;
}

/** What a list row calls its item. Chemistry styles take the gender of whom they are meant for. */
export function getRowName(item: QVItemEntity, gender?: GrammaticalGender): string {
  const { Localization: texts } = services;
  const { name, description } = item.getStaticData();
  if (item.isBadge() || item.isKit()) return QVLocalizationUtil.teamIdToAbbr15(item.teamId, texts);
  if (item.isBall()) return texts.localize(description);
  if (item.isInjuryHealing()) {
    const healsAll = item.subtype === ItemSubType.HEALING_ALL;
    return texts.localize(healsAll ? 'list.healing.all.injuries' : 'card.title.healing');
  }
  // These names are shown as stored, whereas a vanity item's name is looked up as a key.
  if (item.isPlayer() || item.isManager()) return name;
  if (item.isVanityItem()) return texts.localize(name);
  if (item.isMiscItem()) return getMiscName(item);
  if (item.isStadium()) return description;
  if (item.isStyleModifier()) return QVLocalizationUtil.roroDezovIdToName(item.subtype, texts, gender);
  // The year is part of the key: for 2027 and league 13 it is global.leagueFull.2027.league13.
  if (item.isManagerLeagueModifier()) return texts.localize(`global.leagueFull.${APP_YEAR}.league${item.leagueId}`);
  return BLANK_STR;
}
