/*
 * Builds the gallery page from the choice in its address: it sets up the texts and the reading
 * direction, then makes the sections and appends them to the body. The localization service is
 * registered before controls() runs, so the controls find it while they are made. The links of the
 * bar load the page anew, so nothing has to change layout or language in place.
 */
import '../style/style.ts';
import { UIDeviceTypes } from '../../core/constants/interfaceEnums.ts';
import englishTexts from '../../../loc/en-US/controls.json';
import { KXLocalizationService } from '../../core/texts/KXLocalizationService.ts';
import { services } from '../../registries.ts';
import { el } from '../base/el.ts';
import { controls } from './controls.ts';
import './gallery.css';
import { sharedParts } from './parts.ts';

// Every shared part and control in its states, for a look during development: gallery.html on the development server.
// The address keeps the choice, for instance gallery.html?layout=landscape&lang=ar.
const choice = new URLSearchParams(location.search);
/**
 * Without a choice the width of the window decides: 899 pixels give the phone layout, 900 the
 * landscape one.
 */
const layout = choice.get('layout') ?? (innerWidth < 900 ? UIDeviceTypes.PHONE : UIDeviceTypes.LANDSCAPE);
const lang = choice.get('lang') ?? 'en';

function link(text: string, name: string, value: string, current: string): HTMLElement {
  // The computed key comes last and replaces one of the two before it: from an Arabic page the
  // Phone link changes layout and keeps lang=ar.
  const address = new URLSearchParams({ layout, lang, [name]: value });
  return el('a', { href: `?${address}`, className: `k-chip ${value === current ? 'selected' : ''}` }, text);
}

const texts = new KXLocalizationService({} as ConstructorParameters<typeof KXLocalizationService>[0]);
texts.setLocaleFromString(lang);
// These strings are English whatever the choice; lang sets the locale and the direction.
texts.addLocalizationStrings(englishTexts);
services.Localization = texts;
document.documentElement.lang = lang;
document.documentElement.dir = texts.locale.direction;
document.body.className = layout;

const page = el(
  'main.gallery',
  el(
    'nav.gallery--bar',
    link('Phone', 'layout', UIDeviceTypes.PHONE, layout),
    link('Tablet', 'layout', UIDeviceTypes.LANDSCAPE, layout),
    link('English', 'lang', 'en', lang),
    link('Arabic', 'lang', 'ar', lang),
    el('a.k-chip', { href: 'cards.html' }, 'Cards'),
  ),
  el(
    'div.gallery--sections',
    el(
      'div',
      ...[...sharedParts(lang), ...controls()].map(([title, ...content]) =>
        el('section.gallery--section', el('h2', title), ...content),
      ),
    ),
  ),
);
page.style.maxWidth = layout === UIDeviceTypes.PHONE ? '390px' : '1180px';
document.body.append(page);
