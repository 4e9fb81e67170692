/*
 * Checks the season's reward view through its finished elements: the class of the picture for a
 * type, the icon of an item, the order of mode names and the console warning. The tests draw
 * through one helper, which renders equal values twice into the same view, so whatever piles up
 * between renders shows in the result. The app is started anew before each test, as the view reads
 * its texts and locale from the shared services.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { startApp } from '../../../../test/startApp.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { Gen4Console } from '../../../backend/user/Gen4Console.ts';
import { JWGameMode, JWRewardItemAssetType, JWRewardType } from '../../../backend/wire/objectives.ts';
import { services } from '../../../registries.ts';
import { JWItemEntity } from '../../data/rewards/JWItemEntity.ts';
import { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import { JWRewardView } from './JWRewardView.ts';

const { CLUB, VOQ } = JWGameMode;
const { ASSET_TYPE_ACCESSORIES, ASSET_TYPE_BALL, ASSET_TYPE_BUNDLE, ASSET_TYPE_CONSUMABLE } = JWRewardItemAssetType;

beforeEach(async () => void (await startApp()));

/**
 * The second render gets a fresh object with equal values. A warning or picture that the view
 * failed to keep or replace would be there twice.
 */
function draw(values: Partial<JWRewardVO>, console?: Gen4Console): HTMLElement {
  const view = new JWRewardView();
  view.init();
  view.render(new JWRewardVO(values), false, false, false, console);
  view.render(new JWRewardVO(values), false, false, false, console);
  return view.getRootElement();
}

function createItem(assettype: JWRewardItemAssetType, clientattributename = '', mode = 'CLUB'): JWItemEntity {
  return new JWItemEntity({ assettype, catalogid: 1, clientattributename, mode });
}

test.each([
  [{ type: JWRewardType.COIN, gameMode: VOQ }, 'coin-reward'],
  [{ type: JWRewardType.COIN, gameMode: CLUB }, 'club_coin-reward'],
  [{ type: JWRewardType.SEASON_XP }, 'xp-reward'],
  [{ type: JWRewardType.ITEM, gameMode: CLUB }, 'meta_item-reward'],
  [{ type: JWRewardType.CONSUMABLE_ITEM, isPremiumPassToken: true, isGenericToken: true }, 'token-reward'],
  [{ type: 'event_token_1' as JWRewardType }, 'event_token-reward'],
])('%o is drawn as %s', (values, style) => {
  // The first child is the picture's element, which the view puts before its texts. The style is
  // looked for there and not on the root.
  expect(draw(values).firstElementChild!.classList).toContain(style);
});

// The last two cases expect an empty string: such an item still gets an icon element, but with no
// class beyond the common one.
test.each([
  [createItem(ASSET_TYPE_BALL), 'icon_meta_reward_ball'],
  [createItem(ASSET_TYPE_ACCESSORIES, 'outfitaccessory3'), 'icon_meta_reward_glasses'],
  [createItem(ASSET_TYPE_CONSUMABLE, 'archetypereset'), 'icon_meta_reward_archetype_reset'],
  [createItem(ASSET_TYPE_CONSUMABLE, 'archetypebackground'), ''],
  [createItem(ASSET_TYPE_BUNDLE), ''],
])('an item of another mode has its icon, if there is one', (jwItem, icon) => {
  const { className } = draw({ jwItem, gameMode: CLUB }).querySelector('.meta-reward-icon')!;
  expect(className.replace('meta-reward-icon', '').trim()).toBe(icon);
});

test('names the modes in the order in which the language is read', () => {
  // OTHER is no known code, so it has to drop out of the names without leaving a gap.
  const jwItem = createItem(ASSET_TYPE_BALL, '', 'CLUB|OTHER|VOQ');
  const getModes = () => draw({ jwItem, gameMode: CLUB }).querySelector('.jw-meta-reward-view--mode')!.textContent;
  expect(getModes()).toBe('*meta.gameMode.CLUB, *meta.gameMode.VOQ');
  useLocale('ar-SA');
  // Only the positions are compared, as the separators depend on the language.
  expect(getModes()!.indexOf('VOQ')).toBeLessThan(getModes()!.indexOf('CLUB'));
});

test('warns once, and only on consoles that can’t use it', () => {
  vi.spyOn(services.Localization, 'localize').mockImplementation((key) => key);
  const countWarnings = (gameMode: JWGameMode, console?: Gen4Console) =>
    draw({ gameMode }, console).querySelectorAll('.qv-icon-label-view').length;
  // Club with a console warns once in spite of two renders. The second case fails on its mode, the
  // third on the absent console.
  expect([countWarnings(CLUB, Gen4Console.PS4), countWarnings(VOQ, Gen4Console.PS4), countWarnings(CLUB)]).toEqual([
    1, 0, 0,
  ]);
});
