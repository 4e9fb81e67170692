import '../../ui/style/style.ts';
import { UIDeviceTypes } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { QVLargePlayerItemView } from '../players/QVLargePlayerItemView.ts';
import { QVSmallPlayerItemView } from '../players/QVSmallPlayerItemView.ts';
import { openSandbox } from './openSandbox.ts';
import '../../ui/gallery/gallery.css';

const choice = new URLSearchParams(location.search);
const lang = choice.get('lang') ?? 'en';
const layout = choice.get('layout') ?? (innerWidth < 900 ? UIDeviceTypes.PHONE : UIDeviceTypes.LANDSCAPE);

const items = await openSandbox(lang);
document.documentElement.lang = lang;
document.documentElement.dir = services.Localization.locale.direction;
document.body.className = layout;
const players = items.filter((item) => item.isPlayer());
Object.assign(window, { items, services });
for (const player of players) { player.concept = choice.has('concept'); player.pile = 7; }

function card(View: typeof QVLargePlayerItemView | typeof QVSmallPlayerItemView, item: QVItemEntity, width: number) {
  const view = new View();
  view.init();
  view.render(item);
  view.getRootElement().style.setProperty('--card-width', `${width}px`);
  return view.getRootElement();
}

const rarities = [...new Set(players.map((p) => p.rareflag))];
const picks = rarities.flatMap((rarity) => players.filter((p) => p.rareflag === rarity).slice(0, rarity < 2 ? 1 : 2));
picks.push(...[0, 1].flatMap((r) => [60, 70].map((rating) => players.find((p) => p.rareflag === r && p.rating <= rating + 4 && p.rating > rating - 6)!)));

const page = el(
  'main.gallery',
  el('div.gallery--line', ...picks.map((item) => card(QVLargePlayerItemView, item, 180))),
  el('div.gallery--line', ...picks.map((item) => card(QVLargePlayerItemView, item, 144))),
  el('div.gallery--line', ...picks.map((item) => card(QVSmallPlayerItemView, item, 82))),
  el('div.gallery--line', ...picks.map((item) => card(QVSmallPlayerItemView, item, 66))),
  el('div.gallery--line', ...picks.map((item) => card(QVSmallPlayerItemView, item, 56))),
  el('div.gallery--line', ...picks.map((item) => card(QVSmallPlayerItemView, item, 40))),
);
document.body.append(page);
