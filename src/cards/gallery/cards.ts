/*
 * Lays out a page of player cards in many kinds, states, sizes and faces. The module runs from top
 * to bottom with top-level awaits: openSandbox has to finish first, as it fills the services and
 * factories that the rest uses. Then the player records are fetched, own turns a record into an
 * item with changes of its own, and card, named, small and tactical turn items into elements. The
 * sections gather these and go into the page together at the end.
 */
import '../../ui/style/style.ts';
import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../../backend/wire/market.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { UIDeviceTypes, UIItemInfoState } from '../../core/constants/interfaceEnums.ts';
import { AcademyStatEnum } from '../../items/enums/AcademyStatEnum.ts';
import {
  CosmeticType,
  ItemPile,
  ItemType,
  PlayerPosition,
  TacticPlayerVariation,
} from '../../items/enums/itemEnums.ts';
import { QVAuctionEntity } from '../../items/records/auctions/QVAuctionEntity.ts';
import type { ItemRecord } from '../../items/records/ItemRecord.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVNullItemEntity } from '../../items/records/QVNullItemEntity.ts';
import { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { factories, services } from '../../registries.ts';
import { el, type Child } from '../../ui/base/el.ts';
import { QVLargePlayerItemView } from '../players/QVLargePlayerItemView.ts';
import type { QVPlayerItemView } from '../players/QVPlayerItemView.ts';
import { QVSmallPlayerItemView } from '../players/QVSmallPlayerItemView.ts';
import { QVItemViewFactory } from '../QVItemViewFactory.ts';
import { openSandbox } from './openSandbox.ts';
import { createThingSections } from './things.ts';
import '../../ui/gallery/gallery.css';
import './cards.css';

// The cards of players in every state: cards.html on the development server, with ?layout=landscape and ?lang=ar.
const choice = new URLSearchParams(location.search);
/**
 * The address decides first; without a layout there, a window of 899 px gets the phone layout and
 * one of 900 the landscape one.
 */
const layout = choice.get('layout') ?? (innerWidth < 900 ? UIDeviceTypes.PHONE : UIDeviceTypes.LANDSCAPE);
const lang = choice.get('lang') ?? 'en';

const items = await openSandbox(lang);
document.documentElement.lang = lang;
// The direction comes from the locale that openSandbox has set, so it can't be read before that
// call is done.
document.documentElement.dir = services.Localization.locale.direction;
document.body.className = layout;

async function loadPlayers(): Promise<ItemRecord[]> {
  const headers = { 'X-QV-SID': services.Authentication.getBrixSession().id };
  const answer = await fetch(`/qv/game/${GAME_NAME}/defid?count=100000`, { headers });
  const { itemData } = (await answer.json()) as { itemData: ItemRecord[] };
  return itemData.filter(({ itemType }) => itemType === ItemType.PLAYER);
}

const records = await loadPlayers();

/** A player of the club with the given record, as the back end would send it after the changes. */
function own(record: ItemRecord, changes: object = {}): QVItemEntity {
  // The changes are spread last, so they win over the defaults: 'First owner' passes owners: 1,
  // which replaces the 2. Items made here share the id 1 unless the changes give another.
  const item = factories.Item.createItem({ ...record, id: 1, owners: 2, pile: ItemPile.CLUB, ...changes });
  // The key alone counts here, whatever its value.
  item.concept = 'concept' in changes;
  return item;
}

/**
 * Takes the record at the given place among those with this rareflag whose rating is less than 5
 * away: for 86 that is 82 to 90 in whole numbers. There must be such a record, since the result is
 * used without a check.
 */
const pick = (rareflag: number, rating: number, place = 0): ItemRecord =>
  records.filter((one) => one.rareflag === rareflag && Math.abs(Number(one.rating) - rating) < 5)[place]!;

const gold = pick(1, 86);
const injury = { injuryType: 'leg', injuryGames: 3 };
/**
 * In seconds; the time loan below gets now + 9000, which is two and a half hours ahead.
 */
const now = Math.floor(Date.now() / 1000);

/** The player on the market, where the user leads or has bought. */
function traded(tradeState: AuctionTradeStateEnum): QVItemEntity {
  const item = own(gold);
  // The bid is the highest in both uses, so the trade state alone tells the leading bid from the
  // won item.
  const bidState = AuctionBidStateEnum.HIGHEST;
  item.setAuctionData(
    new QVAuctionEntity({ tradeId: '5', tradeState, bidState, expires: 3600, timestamp: Date.now() }),
  );
  return item;
}

/**
 * The order matters further down: slice(4, 8) takes 'Gold' to 'Back page' for the 204 px cards,
 * and tactical varies its cards by their index.
 */
const kinds: [string, QVItemEntity][] = [
  ['Bronze', own(pick(0, 60))],
  ['Bronze, rare', own(pick(1, 60))],
  ['Silver', own(pick(0, 70))],
  ['Silver, rare', own(pick(1, 70))],
  ['Gold', own(pick(0, 80))],
  ['Gold, rare', own(gold)],
  ['Late edition', own(pick(5, 92))],
  ['Back page', own(pick(3, 90))],
  ['Floodlight', own(pick(8, 88))],
  ['Season reward', own(pick(9, 86))],
  ['League hero', own(pick(15, 88))],
  ['Legend', own(pick(12, 94))],
  ['Evolved', own(gold, { academyAttributes: [{ id: AcademyStatEnum.RARITY, totalBonus: 20 }] })],
  ['Unknown', own(gold, { rareflag: 77 })],
];

/**
 * The empty item has to stay last, because the tactical line fetches it with at(-1).
 */
const states: [string, QVItemEntity][] = [
  ['First owner', own(gold, { owners: 1 })],
  ['Loan', own(gold, { loansInfo: { loanType: 'MATCH_LOAN', loanValue: 5 } })],
  ['Time', own(gold, { loansInfo: { loanType: 'USER_TIME_LIMIT_LOAN', loanValue: now + 9000 } })],
  ['Evolving', own(gold, { academyAttributes: [{ id: AcademyStatEnum.ACTIVE_IN_ACADEMY, totalBonus: 1 }] })],
  ['Evolved', own(gold, { academyAttributes: [{ id: AcademyStatEnum.OVR, totalBonus: 90 }] })],
  ['Injured', own(gold, injury)],
  ['Suspended', own(gold, { statsArray: [1, 0, 0, 1, 2] })],
  ['Foil', own(gold, { hyperCosmetics: { [CosmeticType.Foil]: 1 } })],
  ['Hidden figures', own(gold, { hyperCosmetics: { [CosmeticType.HiddenStats]: 1 } })],
  ['Style', own(gold, { roroDezov: 251 })],
  ['Play styles', own(gold, { iconTraits: [0, 7, 21, 29, 34, 17] })],
  ['Leading bid', traded(AuctionTradeStateEnum.ACTIVE)],
  ['Won', traded(AuctionTradeStateEnum.CLOSED)],
  ['Planned', own(gold, { concept: true })],
  ['Empty', new QVNullItemEntity()],
];

function card(
  View: new () => QVPlayerItemView,
  item: QVItemEntity,
  width: number,
  face: UIItemInfoState = UIItemInfoState.MAIN,
): HTMLElement {
  const view = new View();
  // Set before init and render, so that the wanted face is there whenever the view asks. It
  // replaces the method on this one view; other cards of the class keep theirs.
  view['_getInfoState'] = () => face;
  view.init();
  view.render(item);
  const root = view.getRootElement();
  root.style.setProperty('--card-width', `${width}px`);
  return root;
}

const named = ([name, item]: [string, QVItemEntity]): HTMLElement =>
  el('figure', card(QVLargePlayerItemView, item, 144), el('figcaption', name));

const line = (...cards: Child[]): HTMLElement => el('div.gallery--line', ...cards);
const small = (width: number, items: [string, QVItemEntity][]): HTMLElement =>
  line(...items.map(([, item]) => card(QVSmallPlayerItemView, item, width)));

/**
 * The index spreads the variants over the line. Index 5 is odd, so that card is a stopper 96 px
 * wide; 5 % 3 is 2, so both role flags are true; and it alone is out of position. Index 0 gives a
 * ball-playing defender at 72 px with both flags false.
 */
function tactical([, item]: [string, QVItemEntity], index: number): HTMLElement {
  const view = QVItemViewFactory.createTacticalItem(item);
  view.init();
  view.render(item, { generalPosition: PlayerPosition.CB, inPossiblePosition: true });
  view.setRole(
    index % 2 ? TacticPlayerRole.STOPPER : TacticPlayerRole.BALL_PLAYING_DEFENDER,
    index % 3 > 0,
    index % 3 > 1,
  );
  view.setVariation(TacticPlayerVariation.BUILD_UP);
  view.setOutOfPosition(index === 5);
  view.getRootElement().style.setProperty('--card-width', index % 2 ? '96px' : '72px');
  return view.getRootElement();
}

const turned = own(gold, { iconTraits: [0, 7], roroDezov: 251 });
const faces = [1, 2, 3, 4, 5, 6] as const;

/**
 * An element can stand in one place only, so each section makes cards of its own even where the
 * items are the same.
 */
const sections: [string, ...Child[]][] = [
  ['Kinds', line(...kinds.map(named))],
  ['States', line(...states.map(named))],
  ['In the middle of a screen', line(...kinds.slice(4, 8).map(([, item]) => card(QVLargePlayerItemView, item, 204)))],
  ['Small: tablet, pitch, bench, rows, hardly there', ...[84, 66, 60, 56, 40].map((width) => small(width, kinds))],
  ['Small states', small(84, states), small(66, states), small(56, states)],
  ['Tactical', line(...[...kinds, states.at(-1)!].map(tactical))],
  ['Faces', line(...faces.map((face) => card(QVLargePlayerItemView, turned, 144, face)))],
  [
    'Small faces',
    ...[84, 66, 56].map((width) => line(...faces.map((face) => card(QVSmallPlayerItemView, turned, width, face)))),
  ],
  ...createThingSections(items),
];

document.body.append(
  el('main.card-gallery', ...sections.map(([title, ...content]) => el('section', el('h2', title), ...content))),
);
