/*
 * Checks the texts that name single things and the lines that describe rewards. The texts come
 * partly from the real English files and partly from a few keys made up for the tests, so a change
 * of wording in those files can change what is expected here. Rewards come in two shapes, one with
 * "item" and one with "qvItem" and "jwItem". Each case starts from a neutral reward of either
 * shape and sets only what matters to it.
 */
import { beforeEach, expect, test } from 'vitest';
import listTexts from '../../loc/en-US/lists.json';
import englishTexts from '../../loc/en-US/reference.json';
import { extendedTexts } from '../../sandbox/world/content/texts.ts';
import { useLocale } from '../../test/useLocale.ts';
import { GrammaticalGender } from '../core/texts/grammar.ts';
import { services } from '../registries.ts';
import { ItemType, PlayerInjury, PlayerPosition } from './enums/itemEnums.ts';
import { ItemSubType } from './enums/ItemSubType.ts';
import { QVLocalizationUtil } from './QVLocalizationUtil.ts';
import { QVStaticItemDataDTO } from './records/display/QVStaticItemDataDTO.ts';
import { QVItemEntity, type QVItemEntityOptions } from './records/QVItemEntity.ts';
import { buildRewardLine, buildRewardLineWithAmount, isBoundReward, type Reward } from './rewardLine.ts';

beforeEach(() => {
  useLocale();
  // On equal keys the later entry wins, so the four texts written out here take precedence over
  // both files. The number 301 in the pack's key is what the rewards below give as their value.
  services.Localization.addLocalizationStrings({
    ...extendedTexts('en-US', [], []),
    ...englishTexts,
    VOQ_STORE_PACK_301_NAME_MOBILE: 'Gold packet',
    VOQ_SCMP_COIN_BOOST_9: 'More coins for 5 matches',
    'vanity.leaves': 'Four leaves',
  });
});

test('names what there is, and says so when there is nothing', () => {
  const { Localization } = services;
  // Added here because only this test needs a name for the first position.
  Localization.addLocalizationStrings({ 'IWL_extendedPlayerInfo.positions.position0': 'TW' });

  expect(QVLocalizationUtil.roroDezovIdToName(250, Localization)).not.toContain('*');
  expect(QVLocalizationUtil.roroDezovIdToName(-1, Localization)).toBe('No style');
  expect(QVLocalizationUtil.positionIdToName(PlayerPosition.GK, Localization, GrammaticalGender.FEMININE)).toBe('TW');
  // An unknown position gives an empty text, whereas an unknown style and a missing injury have
  // texts of their own that say so.
  expect(QVLocalizationUtil.positionIdToName(-1 as PlayerPosition, Localization)).toBe('');
  expect(QVLocalizationUtil.tacticsPresetDbNameToName('keep_it', Localization)).toBe('Keep the ball');
  expect(QVLocalizationUtil.injuryTypeToName(PlayerInjury.LEG, Localization)).toBe('Leg injury');
  expect(QVLocalizationUtil.injuryTypeToName(PlayerInjury.NONE, Localization)).toBe('---');
  expect(QVLocalizationUtil.hasLocalizationString('vanity.leaves', Localization)).toBe(true);
  expect(QVLocalizationUtil.hasLocalizationString('vanity.roots', Localization)).toBe(false);
});

/**
 * Every flag is off and the amounts are neutral, so a case has to switch on exactly what it is
 * about. The count stays 1 unless a case changes it.
 */
const common = {
  count: 1,
  value: 0,
  tradable: true,
  isCoin: false,
  isPack: false,
  isXP: false,
  xpValue: 0,
  isChampionQualificationPoints: false,
  isCoinBoost: false,
};
const ofGame = {
  ...common,
  item: null,
  displayName: '',
  isChampionStageEntry: false,
  isEventToken: false,
  isVanity: false,
};
const ofSeason = {
  ...common,
  qvItem: null,
  jwItem: null,
  isQvVanity: false,
  isPremiumPassToken: false,
  isGenericToken: false,
  tokenSeasonId: null,
};

/**
 * The options are spread last and can replace the id and the stack count. Name and description
 * belong to the static data and are therefore passed separately.
 */
function item(name: string, options: QVItemEntityOptions, description = ''): QVItemEntity {
  const staticData = Object.assign(new QVStaticItemDataDTO(), { name, description });
  return new QVItemEntity({ id: 1, stackCount: 1, staticData, ...options });
}

/**
 * The name is a text key here, not a finished name. The line expected for it shows that the key
 * gets translated.
 */
const tifo = item('vanity.leaves', { type: ItemType.VANITY, subtype: ItemSubType.VANITY_TIFO_BASE });
/**
 * These items have no name, so their line has to come from the description or the subtype. A
 * description may be plain text or a text key, and the cases below have one of each.
 */
const misc = (subtype: ItemSubType, description: string) => item('', { type: ItemType.MISC, subtype }, description);

// The line comes first in each pair because the title of the test prints it. Ratings of 80 and 70
// give gold and silver, no rating gives bronze, and the rareflag 12 gives the legend's name
// instead of a level. The pack is named by its value, 301, while its count makes the "2 ×".
test.each<[string, Reward]>([
  ['Coins', { ...ofGame, isCoin: true, tradable: false }],
  ['Season XP', { ...ofSeason, isXP: true }],
  ['Leaves', { ...ofGame, isEventToken: true, displayName: 'extended.eventToken.leaf' }],
  ['Event token', { ...ofGame, isEventToken: true }],
  ['2 × Gold packet', { ...ofGame, isPack: true, value: 301, count: 2, tradable: false }],
  ['More coins for 5 matches', { ...ofGame, isCoinBoost: true, item: item('', { definitionId: 9 }) }],
  ['1 × Gold Ana Lima', { ...ofGame, item: item('Ana Lima', { rating: 80 }) }],
  ['1 × Legend Ana Lima', { ...ofSeason, qvItem: item('Ana Lima', { rating: 80, rareflag: 12 }) }],
  ['1 × Silver Kit', { ...ofGame, item: item('Lanterns', { type: ItemType.KIT, rating: 70 }) }],
  ['1 × Bronze Runner consumable', { ...ofGame, item: item('Runner', { type: ItemType.TRAINING }) }],
  ['1 × Four leaves Tifo', { ...ofGame, isVanity: true, item: tifo }],
  ['1 × One of four', { ...ofGame, item: misc(ItemSubType.PLAYER_PICK_ITEM, 'One of four') }],
  ['1 × Four leaves', { ...ofGame, item: misc(ItemSubType.ACADEMY_UNLOCK_TOKEN, 'vanity.leaves') }],
  ['1 × Premium pass', { ...ofGame, item: misc(ItemSubType.PREMIUM_PASS_TOKEN, '') }],
  ['Premium pass for season 12', { ...ofSeason, isPremiumPassToken: true, tokenSeasonId: 12 }],
  ['Boots', { ...ofSeason, jwItem: { isConsumable: false, assetName: '', assetType: 2 } }],
])('describes a reward as "%s"', (line, reward) => {
  expect(buildRewardLine(reward, services.Localization)).toBe(line);
});

// Here the amount stands in the line itself. Coins and event tokens take it from value, XP from
// xpValue, and packs from count, since their value is the id.
test.each<[string, Reward]>([
  ['1,500 coins', { ...ofGame, isCoin: true, value: 1500 }],
  ['200 XP', { ...ofSeason, isXP: true, xpValue: 200 }],
  ['30 Leaves', { ...ofGame, isEventToken: true, displayName: 'extended.eventToken.leaf', value: 30 }],
  ['2 × Gold packet', { ...ofGame, isPack: true, value: 301, count: 2 }],
])('tells how many there are: "%s"', (line, reward) => {
  // The lines with amounts also need the texts for lists, which the setup before each test leaves
  // out.
  services.Localization.addLocalizationStrings(listTexts);
  expect(buildRewardLineWithAmount(reward, services.Localization)).toBe(line);
});

test('a lock stands for what others sell and the user can’t', () => {
  const bound = { ...ofGame, tradable: false };
  // Packs and items are bound when they can't be traded. Coins never count as bound, although the
  // flag is the same, and neither does a reward that holds nothing to sell.
  const rewards = [
    { ...bound, isPack: true },
    { ...ofGame, isPack: true },
    { ...bound, item: tifo },
    { ...bound, isCoin: true },
    { ...ofSeason, tradable: false },
  ];
  // The answers stand in the order of the rewards above, so a new reward needs its answer at the
  // same place.
  expect(rewards.map(isBoundReward)).toEqual([true, false, true, false, false]);
});
