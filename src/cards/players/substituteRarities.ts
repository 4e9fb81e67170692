import { ItemRarity } from '../../items/enums/itemEnums.ts';
import { QVItemRarityDTO } from '../../items/reference/QVItemRarityDTO.ts';

/** Ink, name, band and lines. */
type Colors = readonly [number, number, number, number];

function createRarity(id: number, name: string, colors: Colors): QVItemRarityDTO {
  return new QVItemRarityDTO({
    id,
    name,
    levels: false,
    shell: 0,
    version: 1,
    hide: true,
    colors,
    lgColorIndices: [1, 2, 1, 1, 1, 1, 3, 4, 0],
    smColorIndices: [1, 2, 2, 2, 1, 1, 3, 4, 0],
  });
}

/** How players look whom the club doesn't have, whatever their own rarity is. */
export const conceptRarity = createRarity(-1, 'Concept', [0xb4c4ba, 0xd5e0d9, 0x304a3f, 0x6a8e7f]);

/** How cards look whose rarity is newer than what the app knows. */
export const unknownRarity = createRarity(ItemRarity.DEFAULT, 'Unknown', [0x20302a, 0xe9e4d6, 0x20302a, 0x5c655c]);
