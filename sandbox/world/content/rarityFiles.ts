import { CosmeticType } from '../../../src/items/enums/itemEnums.ts';
import { FOIL_SUBTYPES, rarities } from '../football/rarities.ts';

/** Ink, stock, light tone and print, as places in a tier's list of colours. */
const [INK, STOCK, LIGHT, TONE] = [1, 2, 3, 4];
/** Header, name, figures, footer, style icon, style text, background, dividers, and whether to take the light badge. */
const largeCard = [INK, STOCK, LIGHT, LIGHT, INK, STOCK, INK, TONE, 0];
const smallCard = [INK, STOCK, LIGHT, LIGHT, INK, STOCK, INK, TONE, 0];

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
      colors: colours.flatMap(({ ink, stock, light, tone }) => [ink, stock, light, tone].map(toNumber)),
      colorsPerLevel: colours.length > 1 ? 4 : 0,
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
