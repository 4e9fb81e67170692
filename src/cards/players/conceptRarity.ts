import { QVItemRarityDTO } from '../../items/reference/QVItemRarityDTO.ts';

const INK = 0xb4c4ba;
const NAME = 0xd5e0d9;
const BAND = 0x304a3f;
const LINE = 0x6a8e7f;

/** How players look whom the club does not own, whatever their own rarity is. */
export const conceptRarity = new QVItemRarityDTO({
  id: -1,
  name: 'Concept',
  levels: false,
  shell: 0,
  version: 1,
  hide: true,
  colors: [INK, NAME, BAND, LINE],
  lgColorIndices: [1, 2, 1, 1, 1, 1, 3, 4, 0],
  smColorIndices: [1, 2, 2, 2, 1, 1, 3, 4, 0],
});
