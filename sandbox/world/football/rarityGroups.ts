/** Rarities that challenges and evolutions name together. */
export const rarityGroups = [
  { id: 1, name: 'Special card', rarities: [3, 5, 8, 9, 12, 15, 20] },
  { id: 2, name: 'Legend or hero', rarities: [12, 15] },
];

export function groupsOf(rarity: number): number[] {
  return rarityGroups.filter(({ rarities }) => rarities.includes(rarity)).map(({ id }) => id);
}
