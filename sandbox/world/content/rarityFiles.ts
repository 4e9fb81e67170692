import { CosmeticType } from '../../../src/items/enums/itemEnums.ts';
import { FOIL_SUBTYPES, rarities, type CardColours } from '../football/rarities.ts';
import { mix } from '../pictures/svg.ts';

/** The places of these colours in a tier's list. */
const [INK, NAME, BAND, FOOT_INK, LINE] = [1, 2, 3, 4, 5];
/** Header, name, figures, labels, style icon, style text, reverse, dividers, and whether to take the light badge. */
const largeCard = [INK, NAME, FOOT_INK, FOOT_INK, INK, NAME, BAND, LINE, 0];
const smallCard = [INK, NAME, NAME, NAME, INK, NAME, BAND, LINE, 0];

function toList({ stock, ink, band = ink, name = stock, footInk = ink }: CardColours): number[] {
  return [ink, name, band, footInk, mix(band, name, 0.3)].map(toNumber);
}

function toNumber(colour: string): number {
  return Number.parseInt(colour.slice(1), 16);
}

/** What the app knows of a card's rarity. */
export function rarityFile(): object {
  return {
    rarities: rarities.map(({ id, name, guid, colours, isTradeable, isVanityOnly = false, cosmetics = '' }) => ({
      id,
      name,
      guid,
      embargoTime: 0,
      levels: colours.length > 1,
      shell: 1,
      version: 1,
      bigHead: false,
      hide: false,
      untradable: !isTradeable,
      vanityOnly: isVanityOnly,
      vanitySubTypeIds: [],
      defaultCosmetics: cosmetics,
      colors: colours.flatMap(toList),
      colorsPerLevel: colours.length > 1 ? LINE : 0,
      lgColorIndices: largeCard,
      smColorIndices: smallCard,
    })),
  };
}

/** The finishes that a card can carry over its design. */
export function cosmeticFile(): object {
  return {
    cosmeticDefinitions: [
      ...FOIL_SUBTYPES.map((subtype) => ({
        type: CosmeticType.Foil,
        subtype,
        assetFiles: [
          { file: `foilAnimLayer_e_si_${subtype}.png`, guid: 'foil' },
          { file: `foilAnimLayer_e_ss_${subtype}.png`, guid: 'foil' },
        ],
      })),
      { type: CosmeticType.HiddenStats, subtype: 1, assetFiles: [] },
    ],
  };
}
