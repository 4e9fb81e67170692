/*
 * Fills a page with cards of the items that aren't players, one for each pair of type and subtype,
 * in several widths and once with their biographical side. The sandbox has to be open before the
 * locale's direction is read and the cards are made.
 */
import '../../../ui/style/style.ts';
import { UIItemInfoState } from '../../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import '../../../ui/gallery/gallery.css';
import { openSandbox } from '../../gallery/openSandbox.ts';
import { QVItemViewFactory } from '../../QVItemViewFactory.ts';

const lang = new URLSearchParams(location.search).get('lang') ?? 'en';
services.EventToken = { getDefinition: () => undefined } as unknown as typeof services.EventToken;
const items = await openSandbox(lang);
document.documentElement.lang = lang;
document.documentElement.dir = services.Localization.locale.direction;
/**
 * A later item replaces an earlier one with the same key, so the last of each kind is shown.
 */
const kinds = [
  ...new Map(items.filter((i) => !i.isPlayer()).map((item) => [`${item.type} ${item.subtype}`, item])).values(),
];

/**
 * The width goes in as a custom property, which leaves the scaling to the style sheet.
 */
function card(item: QVItemEntity, isLarge: boolean, width: number, state: UIItemInfoState = UIItemInfoState.MAIN) {
  const view = isLarge ? QVItemViewFactory.createLargeItem(item) : QVItemViewFactory.createSmallItem(item);
  view.init();
  view.render(item);
  view.setItemInfoState(state);
  view.getRootElement().style.setProperty('--card-width', `${width}px`);
  return view.getRootElement();
}
document.body.append(
  el(
    'main.gallery',
    el('div.gallery--line', ...kinds.map((item) => card(item, true, 144))),
    el('div.gallery--line', ...kinds.map((item) => card(item, false, 82))),
    el('div.gallery--line', ...kinds.map((item) => card(item, false, 56))),
    el('div.gallery--line', ...kinds.map((item) => card(item, true, 180, UIItemInfoState.BIO)).slice(0, 3)),
  ),
);
