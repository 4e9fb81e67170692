/*
 * Checks the addresses that AssetLocationUtils builds, in three ways. Host files are asked for one
 * by one from the sandbox world, the app's own pictures are fetched from the test server, and the
 * special rules are compared with addresses written out in full. The helper functions at the top
 * only collect addresses. Those for teams, cards and items read the repositories, so they have to
 * be called after the reference data has been requested.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { balls, vanityDesigns } from '../../sandbox/world/football/clubItems.ts';
import { formations } from '../../sandbox/world/football/formations.ts';
import { connect, resultOf, type Connection } from '../../test/backEnds.ts';
import { createReferenceTables } from '../../test/createReferenceTables.ts';
import { KitType } from '../backend/wire/items.ts';
import { EvolutionStatus, IconTraitSearchType, ItemColor, SearchLevel } from '../backend/wire/search.ts';
import { getAppMain } from '../core/appMain.ts';
import { KXLocaleFactory } from '../core/texts/KXLocaleFactory.ts';
import { LanguageEnum } from '../core/texts/localeEnums.ts';
import { repositories, services } from '../registries.ts';
import { AssetLocationUtils as Assets } from './AssetLocationUtils.ts';
import {
  EventTokenIconVariant,
  ItemCardAssetId,
  ItemRarity,
  ItemRatingTier,
  ItemViewSize,
  UIThemeVariation,
} from './enums/itemEnums.ts';
import { ItemSubType } from './enums/ItemSubType.ts';
import { ItemLayerType } from './reference/QVItemCosmeticLayerVO.ts';
import { QVTeamDTO } from './reference/QVTeamDTO.ts';

const { FILTER } = Assets;
const { LARGE, SMALL } = ItemViewSize;
const { BRONZE, SILVER, GOLD, NONE } = ItemRatingTier;

let back: Connection;

// Each test gets new reference tables and a new connection, so teams or settings put in by one
// test don't have to be undone for the next.
beforeEach(async () => {
  createReferenceTables();
  back = await connect();
});

/**
 * The utils inherit these from DataFileLocationUtils. Only the store texts depend on a locale,
 * which is why that one is passed in.
 */
function dataFiles(): string[] {
  return [
    Assets.getStaticTeamConfigUri(),
    Assets.getSquadDataFileUri(),
    Assets.getPlayerSearchFileUri(),
    Assets.getPlayerMetaFileUri(),
    Assets.getPlayerIconFileUri(),
    Assets.getRemoteConfigFileUri(),
    Assets.getKeyAttributesUri(),
    Assets.getRarityFileUri(),
    Assets.getHyperCosmeticFileUri(),
    Assets.getExtendedLocFileUri(),
    Assets.getStoreLocalisationUri(services.Localization.locale),
  ];
}

/**
 * Flags, leagues and badges have a picture for each theme. Kits know no theme, so their addresses
 * come up twice in the list. No year is passed, which means year 0.
 */
function teamPictures(): string[] {
  const { TeamConfig } = repositories;
  const themes = [UIThemeVariation.LIGHT, UIThemeVariation.DARK];
  return themes.flatMap((theme) => [
    ...TeamConfig.getNations().map(({ id }) => Assets.getFlagImageUri(id, theme)),
    ...TeamConfig.getLeagues().map(({ id }) => Assets.getLeagueImageUri(id, theme)),
    ...TeamConfig.getTeams().map(({ id }) => Assets.getBadgeImageUri(id, theme)),
    ...TeamConfig.getTeams().flatMap(({ id, kits }) => kits.map(({ type }) => Assets.getKitImageUri(type, id))),
  ]);
}

function cardPictures(): string[] {
  // A rarity with levels has a shell for bronze, silver and gold, hence three addresses. One
  // without levels has a single shell, filed under NONE.
  const shells = repositories.Rarity.values().flatMap((rarity) =>
    (rarity.levels ? [BRONZE, SILVER, GOLD] : [NONE]).map((tier) =>
      Assets.getShellUri(LARGE, 1, rarity.id, tier, rarity.getGuid()),
    ),
  );
  // These types have to be found in the file tables of the utils, since a type that is in neither
  // gives an empty address. The SFX layer is checked with the app's own pictures instead.
  const layers = [1, 2, 3, 4, 6, -1, -2, -3, -4].map((type) =>
    Assets.getCosmeticLayerUri({ type: type as ItemLayerType, guid: 'late-edition', assetId: '2' }),
  );
  // The empty guid leads to the folder "large", even for the small size:
  // backgrounds/itemBGs/large/cards_bg_e_0_999_0.png.
  return [...shells, ...layers, Assets.getShellUri(SMALL, 0, 999, NONE, ''), Assets.getPlayerRatingUri(0)];
}

function itemPictures(): string[] {
  // One player stands for all portraits, once with the plain picture and once with that of a
  // special card. If no static data were loaded, reading the id below would throw.
  const [player] = repositories.Item.getStaticData();
  // The three boosts come in two sizes, which makes six addresses. The consumables cover both
  // naming schemes: by the kind of card, and by the asset id for the style.
  return [
    Assets.getPortraitImageUri(player!.id),
    Assets.getPortraitImageUri(player!.id, 'late-edition'),
    ...balls.map(({ id }) => Assets.getBallImageUri(id)),
    ...vanityDesigns.map(({ subtype, assetId }) => Assets.getVanityImageUri(subtype as ItemSubType, assetId)),
    Assets.getStadiumImageUri(1),
    Assets.getConsumableImageUri(ItemCardAssetId.HEALING, 0),
    Assets.getConsumableImageUri(ItemCardAssetId.MANAGER_LEAGUE, 0),
    Assets.getConsumableImageUri(ItemCardAssetId.POSITION_MODIFIER, 0),
    Assets.getConsumableImageUri(ItemCardAssetId.RORODEZOV_GK, ItemSubType.TRAINING_PLAYERSTYLE_GOALKEEPER_1),
    ...[ItemSubType.DRAFT_TOKEN, ItemSubType.FREE_COINS, ItemSubType.FREE_PACK].flatMap((subtype) =>
      [SMALL, LARGE].map((size) => Assets.getMiscImageUri(subtype, 1, size)),
    ),
    ...Object.values(EventTokenIconVariant).map((variant) => Assets.getEventTokenIconUri(1, variant)),
  ];
}

function otherPictures(): string[] {
  // Six filter folders are asked for "default" and for 5, which makes twelve addresses. TYPE also
  // gets a bucket and so a folder more, type/list/2/default.png. RARITY names no file by its value
  // but leads to the shell of rarity 3.
  return [
    Assets.getPackBackgroundImageUri(3),
    Assets.getPackForegroundImageUri(3, 1),
    Assets.getBundleBackgroundImageUri(3),
    Assets.getZedwickImageUri(7),
    Assets.getSquadBuildingSetImageUri(7),
    Assets.getSquadBuildingRewardImageUri(7),
    Assets.getObjectiveGroupAssetUri('a-group', 'header'),
    Assets.getObjectiveGroupAssetUri('a-group', 'background'),
    ...[FILTER.CLUB, FILTER.FORMATION, FILTER.LEAGUE, FILTER.NATION, FILTER.POSITION, FILTER.RORODEZOV].flatMap(
      (folder) => [Assets.getFilterImage(folder, 'default'), Assets.getFilterImage(folder, 5)],
    ),
    Assets.getFilterImage(FILTER.TYPE, 'default', 2),
    Assets.getFilterImage(FILTER.RARITY, 3),
  ];
}

test('names files that the content host has', async () => {
  // The lists below are built from teams, rarities and players in the repositories, so all three
  // requests have to be finished first.
  await resultOf(services.Configuration.requestTeamConfig());
  await resultOf(services.Configuration.loadRarityData());
  await resultOf(services.Configuration.requestStaticPlayerData());

  const missing: string[] = [];
  const addresses = [dataFiles(), teamPictures(), cardPictures(), itemPictures(), otherPictures()].flat();
  for (const address of addresses) {
    // The address goes straight to the sandbox world, not through fetch. It has to be a full one
    // for that, with its host.
    const { ok } = await back.world.handle(new Request(address));
    if (!ok) missing.push(address);
  }
  // Comparing lists instead of counting them makes a failure print the addresses that lack a file.
  expect(missing).toEqual([]);
  // With empty repositories the lists would shrink to a few fixed addresses and nothing might be
  // missing. This bound makes sure that the reference data took part.
  expect(addresses.length).toBeGreaterThan(1000);
});

test('names pictures that the app has', async () => {
  vi.unstubAllGlobals(); // the app's own files come from the server of the tests
  // The values that each filter can be asked for, by folder. For RARITY, "default" is no number
  // and gives the picture any.png, while the default rarity gives one of the app's local shells.
  const values = {
    [FILTER.AUTHENTICITY]: ['any', 'authentic', 'inauthentic'],
    [FILTER.COLOR]: Object.values(ItemColor),
    [FILTER.EVOLUTION_STATUS]: Object.values(EvolutionStatus),
    [FILTER.ICON_TRAIT]: Object.values(IconTraitSearchType),
    [FILTER.LEVEL]: [SearchLevel.ANY, SearchLevel.BRONZE, SearchLevel.SILVER, SearchLevel.GOLD, SearchLevel.SPECIAL],
    [FILTER.QUALITY]: [SearchLevel.FOIL, SearchLevel.NO_FOIL],
    [FILTER.RARITY]: ['default', ItemRarity.DEFAULT],
    [FILTER.VANITY_SECTION]: [0, 2, 5],
  };
  const pictures = [
    ...Object.entries(values).flatMap(([folder, list]) => list.map((value) => Assets.getFilterImage(folder, value!))),
    ...[ItemSubType.KIT, ItemSubType.BALL, ...vanityDesigns.map(({ subtype }) => subtype as ItemSubType)].map(
      (subtype) => Assets.getFilterPlaceholderImageUri(subtype),
    ),
    ...formations.flatMap(({ id }) => [Assets.getFormationImageUri(id), Assets.getTacticFormationImageUri(id)]),
    ...[LanguageEnum.FRENCH, LanguageEnum.GERMAN].flatMap((language) =>
      [UIThemeVariation.LIGHT, UIThemeVariation.DARK].map((theme) => Assets.getProductLogoUri(language, theme)),
    ),
    ...[ItemRarity.MANNEQUIN, ItemRarity.MULTI_MANNEQUIN].map((id) => Assets.getLocalShellUri(false, id, NONE)),
    Assets.getLocalShellUri(true, ItemRarity.DEFAULT, NONE),
    Assets.getCosmeticLayerUri({ type: ItemLayerType.SFX, guid: '', assetId: '' }),
    Assets.getMiscImageUri(ItemSubType.COIN_BOOST, 1, SMALL),
    Assets.getHomeBannerUri('champs'),
  ];

  // The app's addresses are relative and begin with images/, so the slash makes them start at the
  // server's root. The content type is checked because a server may answer an unknown path with a
  // page and still report success.
  const types = await Promise.all(
    pictures.map(async (picture) => [picture, (await fetch(`/${picture}`)).headers.get('Content-Type')]),
  );
  expect(types.filter(([, type]) => type !== 'image/png')).toEqual([]);
});

test('finds the place of everything that has a rule of its own', () => {
  const configuration = getAppMain().getConfigRepository();
  // The second setDataObject below sets the version alone, and the addresses after it still begin
  // with this root. Values that aren't named in a call have to stay as they were.
  configuration.setDataObject({ resourceRoot: 'https://host', resourceBase: '/base/' });
  const root = 'https://host/base/UNKNOWN_GUID/2027/voq/';
  const mobile = `${root}items/images/mobile/`;

  // The version is 0 until one is set, and 12 after the next call.
  expect(Assets.getStaticTeamConfigUri()).toBe(`${root}config/sarvel/teamconfig.json?_=0`);
  configuration.setDataObject({ assetsVersion: 12 });
  expect(Assets.getPlayerMetaFileUri()).toBe(`${root}items/web/players_meta.json?_=12`);
  // The locale is made from nb and NO, but the file is named no_no. It carries no version either.
  expect(Assets.getStoreLocalisationUri(new KXLocaleFactory().createLocale('nb', 'NO'))).toBe(
    `${root}packs/loc/storepackdescriptions.no_no.xml`,
  );

  expect(Assets.getBadgeImageUri(7)).toBe(`${mobile}clubs/light/7.png`);
  expect(Assets.getShellUri(SMALL, 1, 3, NONE, 'ab-1')).toBe(
    `${root}items/images/backgrounds/itemBGs/ab-1/cards_bg_e_1_3_0.png`,
  );
  // Small pictures lie in a folder of their own. The next line asks for a consumable without a
  // picture, for which only the folder comes back.
  expect(Assets.getMiscImageUri(ItemSubType.FREE_PACK, 1, SMALL)).toBe(`${mobile}boost/pack/small/1.png`);
  expect(Assets.getConsumableImageUri(ItemCardAssetId.MANAGER_FORMATION, 1)).toBe(mobile);
  // The second argument asks for the still form, so the dynamic foil is replaced by its fallback:
  // the file has "si" in its name, not "ss".
  expect(Assets.getCosmeticLayerUri({ type: ItemLayerType.FOIL_DYNAMIC, guid: 'f', assetId: '2' }, true)).toBe(
    `${root}items/images/hypercosmetics/f/foilAnimLayer_e_si_2.png`,
  );
  expect(Assets.getFilterImage('no/such/folder/', 1)).toBe('');
});

test('shows some regions their own kits', () => {
  const { Localization } = services;
  // The first kit states neither type nor year and has to be found as the home kit of year 0. The
  // third is the home kit of 2020. Only the away kit isn't marked as localized.
  repositories.TeamConfig.addTeams([
    new QVTeamDTO({ TeamId: 7, LeagueId: 13, Kit: [{ L: true }, { type: KitType.AWAY }, { L: true, Y: 2020 }] }),
  ]);
  // Cuts the file's name out of the address, as in "j40_7_2020". The match ends at the dot, which
  // is no word character.
  const nameOf = (...kit: Parameters<typeof Assets.getKitImageUri>) =>
    /j\d\w+/.exec(Assets.getKitImageUri(...kit))?.[0];

  // The same kit is asked for before and after the change to France, so the 4 can only come from
  // the region. The away kit keeps its plain name there, as it isn't marked.
  expect(nameOf(KitType.HOME, 7)).toBe('j0_7_0');
  Localization.setLocaleFromString('fr-FR');
  expect(nameOf(KitType.HOME, 7)).toBe('j40_7_0');
  expect(nameOf(KitType.AWAY, 7)).toBe('j1_7_0');
  expect(nameOf(KitType.HOME, 7, 2020)).toBe('j40_7_2020');
  expect(nameOf(KitType.HOME, 8)).toBe('j0_8_0');
});
