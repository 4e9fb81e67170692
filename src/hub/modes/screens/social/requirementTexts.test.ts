/*
 * Checks the two texts of a requirement for a sample of attributes, then the merging of linked
 * clubs. The texts are compared as keys with their arguments, so the cases don't depend on a
 * language.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openClub } from '../../../../../test/openClub.ts';
import { RushEligibilityAttribute as Attribute } from '../../../../backend/wire/modes.ts';
import { repositories, services } from '../../../../registries.ts';
import { buildRequirementTexts } from './requirementTexts.ts';

beforeEach(async () => {
  await openClub();
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
});

// Skill moves count from zero, so target 3 is told as 4. The rows with two empty texts are
// requirements that get no row on the screen, among them a number outside the enum.
test.each([
  [Attribute.OVR, 1, [84], 'requirements.ovr', 'requirements.scope1 84'],
  [Attribute.SKILL_MOVES, 0, [3], 'requirements.skill_moves', 'requirements.scope0 4'],
  [Attribute.VOLLEYS, 3, [60, 80], 'requirements.volleys', 'requirements.scope3 60 80'],
  [Attribute.TOTAL_TRAITS_COUNT, 2, [2], 'requirements.total-traits-count', 'requirements.scope2 2'],
  [Attribute.RARITY, 2, [1, 3], 'social.requirements.rarity', 'item.raretype1 or item.raretype3'],
  [Attribute.DEFINITION_ID, 2, [1], 'social.requirements.player.defId', '---'],
  [Attribute.TRADEABLE_STATE, 2, [0], 'social.requirements.itemStatus', 'social.requirements.tradable'],
  [Attribute.RARITY_GROUP, 2, [7], 'social.requirements.rarity-group Player_Group_7', ''],
  [Attribute.LOAN_TYPE, 1, [0], 'social.requirements.loanplayers', 'requirements.scope1 0'],
  [Attribute.LOAN_TYPE, 1, [1], '', ''],
  [Attribute.ATTACK_WORK_RATE, 0, [1], '', ''],
  [Attribute.END_TIME, 0, [1], '', ''],
  [99, 0, [1], '', ''],
])('tells of attribute %i with scope %i and %j', (attribute, scope, targets, leftLabel, rightLabel) => {
  expect(buildRequirementTexts({ attribute, scope, targets })).toEqual({ leftLabel, rightLabel });
});

test('names a club once, whatever else counts as it', () => {
  // Club 2 counts as club 1 here: together they give one name, but club 2 alone must keep its own.
  vi.spyOn(repositories.TeamConfig, 'getLinkedTeam').mockImplementation((id) => (id === 2 ? 1 : id));
  const read = (...targets: number[]): string =>
    buildRequirementTexts({ attribute: Attribute.CLUB, scope: 2, targets }).rightLabel;
  expect(read(1, 2)).toBe(read(1));
  expect(read(2)).not.toBe('');
});
