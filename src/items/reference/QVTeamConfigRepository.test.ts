/*
 * Checks how the team repository settles links that overlap.
 */
import { expect, test } from 'vitest';
import { QVTeamConfigRepository } from './QVTeamConfigRepository.ts';
import { QVTeamLinkDTO } from './QVTeamLinkDTO.ts';

test('counts linked teams as one, by the first link that names them', () => {
  const repository = new QVTeamConfigRepository();
  repository.addTeamLinks([
    new QVTeamLinkDTO({ teamId: 5, linkedTeams: [7, 9] }),
    new QVTeamLinkDTO({ teamId: 8, linkedTeams: [9, 10] }), // 9 is taken
    new QVTeamLinkDTO({ teamId: 7, linkedTeams: [11] }), // so is 7 itself
  ]);

  // The first link maps 7 and 9 to 5. The other two are dropped whole, so 10 and 11 still count as
  // themselves.
  expect([5, 7, 9, 10, 11].map((id) => repository.getLinkedTeam(id))).toEqual([5, 5, 5, 10, 11]);
  expect(repository.compareLinkedTeamIds(7, 9)).toBe(true);
  // The link of 8 was dropped for naming 9, so 8 never joins 5.
  expect(repository.compareLinkedTeamIds(5, 8)).toBe(false);
});
