/*
 * Checks that a tactic survives the way into a share code and back, and that damaged texts and
 * tactics that can't be named give nothing. The round trips cover the repository's formations. A
 * fixed text is read as well, because round trips alone would still pass if writing and reading
 * changed together.
 */
import { beforeEach, expect, test } from 'vitest';
import { formation, layPitch } from '../../../../test/layPitch.ts';
import { TacticPlayerVariation } from '../../../items/enums/itemEnums.ts';
import { QVPlayerRoleVO } from '../../../items/roles/QVPlayerRoleVO.ts';
import { TacticPlayerRole } from '../../../items/roles/TacticPlayerRole.ts';
import { SquadTacticDefensiveStyle, SquadTacticOffensiveStyle } from '../../../items/squads/tacticStyles.ts';
import { repositories } from '../../../registries.ts';
import { createRoles } from './createRoles.ts';
import { QVSquadTacticsEntity, type TacticOptions } from './QVSquadTacticsEntity.ts';
import { legacyForm } from './shareCode.ts';
import { TacticsProfileSlot } from './tacticEnums.ts';

const { decodeCode, decodeLegacyCode } = QVSquadTacticsEntity;
const { HALF_WINGER, WINGER } = TacticPlayerRole;
const { ATTACK, BUILD_UP } = TacticPlayerVariation;
const { COUNTER, CLOSE_SUPPORT } = SquadTacticOffensiveStyle;

function tactic(options: Partial<TacticOptions> = {}): QVSquadTacticsEntity {
  return new QVSquadTacticsEntity({
    id: TacticsProfileSlot.TACTICS_SLOT_1,
    squadId: 1,
    formation: formation(),
    ...options,
  });
}

/** The choices that a position allows. Of all that there are, codes can't name one. */
function getChoices(position: number): QVPlayerRoleVO[] {
  return QVPlayerRoleVO.getRolesForPositionId(position)
    .flatMap((role) =>
      QVPlayerRoleVO.getVariationsForRoleAndPositionId(position, role).map((variation) => {
        // Each choice needs an object of its own, since setRoleVariation changes the role in
        // place.
        const choice = new QVPlayerRoleVO(position);
        choice.setRoleVariation(role, variation);
        return choice;
      }),
    )
    .filter(({ type, variation }) => type !== HALF_WINGER || variation !== BUILD_UP);
}

beforeEach(layPitch);

test('brings every formation, role and style back', () => {
  // Positions with fewer choices start over: one with 5 gets choices 0 to 4, again 0 to 4, then 0
  // to 2.
  const mostChoices = 13;
  for (const each of repositories.Squad.getFormations()) {
    for (let number = 0; number < mostChoices; number += 1) {
      const instructions = each.positions.map(({ typeId }) => {
        const choices = getChoices(typeId);
        return choices[number % choices.length]!;
      });
      // Stays within 1 to 100. As 37 and 100 share no factor, the rounds of one formation get
      // different heights: for id 5, round 3 gives 1 + 116 % 100 = 17.
      const defensiveLineHeight = 1 + ((number * 37 + each.id) % 100);
      const buildUpRoroDezov = (number % 3) as SquadTacticOffensiveStyle;
      const code = tactic({ formation: each, instructions, defensiveLineHeight, buildUpRoroDezov }).getCode();
      expect(code).toMatch(/^[^0OIl]{12}$/);
      expect(decodeCode(code)).toEqual({
        formation: each,
        buildup: buildUpRoroDezov,
        defensive: QVSquadTacticsEntity.getDefensiveStyleFromLineHeight(defensiveLineHeight),
        lineHeight: defensiveLineHeight,
        instructions,
      });
    }
  }
});

test('reads codes that are out there, also when typed with the characters that look like others', () => {
  const shared = decodeCode('?wh?!1ZXaK#P');
  expect(shared).toMatchObject({ formation: formation(), buildup: CLOSE_SUPPORT, lineHeight: 6 });
  expect(decodeCode('lwhl01ZXaKIP')).toEqual(shared);
});

test('refuses what is no code', () => {
  const code = tactic().getCode();
  // One character short, one too long, empty, and blank.
  expect([code.slice(1), `${code}q`, '', '            '].map(decodeCode)).toEqual([
    undefined,
    undefined,
    undefined,
    undefined,
  ]);

  // Replaces one character at a time. Where the other is the same, the entry is `false` and gets
  // dropped below; otherwise the intact code would count as accepted.
  const damaged = Array.from(code).flatMap((character, place) =>
    Array.from('qJ6Wp+8*', (other) => other !== character && code.slice(0, place) + other + code.slice(place + 1)),
  );
  const accepted = damaged.filter((text) => text && decodeCode(text));
  expect(accepted).toEqual([]);
});

test('changes every character but the first two with any role', () => {
  const roles = createRoles(formation());
  roles[10]!.setRoleVariation(WINGER, ATTACK);
  const [one, other] = [tactic().getCode(), tactic({ instructions: roles }).getCode()];
  expect(Array.from(one.slice(2)).some((character, place) => character === other[place + 2])).toBe(false);
});

test('has no code for a tactic without a formation, or with a role from elsewhere', () => {
  expect(tactic({ formation: undefined }).getCode()).toBe('');
  // Reversed, the roles land on slots of other groups. ShareCodeForm.write looks for type and
  // variation among the choices of the slot's group and gives an empty text when one isn't found.
  const strayRoles = createRoles(formation()).toReversed();
  expect(tactic({ instructions: strayRoles }).getCode()).toBe('');
  const unnamedRoles = createRoles(formation());
  unnamedRoles[6]!.setRoleVariation(HALF_WINGER, BUILD_UP);
  expect(tactic({ instructions: unnamedRoles }).getCode()).toBe('');
});

test.each([
  [SquadTacticDefensiveStyle.DEEP, 25],
  [SquadTacticDefensiveStyle.BALANCED, 50],
  [SquadTacticDefensiveStyle.HIGH, 70],
  [SquadTacticDefensiveStyle.AGGRESSIVE, 95],
])('reads the older codes: style %i stands for a line height of %i', (defensive, lineHeight) => {
  const roles = createRoles(formation('f532'));
  // The older form holds the style where the newer one holds the height, so reading it yields one
  // set height for each style.
  const code = legacyForm.write({ formation: formation('f532'), buildUp: COUNTER, defence: defensive, roles });
  expect(code).toHaveLength(11);
  const shared = { formation: formation('f532'), buildup: COUNTER, defensive, lineHeight, instructions: roles };
  expect(decodeLegacyCode(code)).toEqual(shared);
  // The newer reader is given a text of 11 characters instead of 12, the older one a text whose
  // last character is sure to differ from the right one.
  expect([decodeCode(code), decodeLegacyCode(`${code.slice(0, 10)}${code[10] === 'q' ? 'J' : 'q'}`)]).toEqual([
    undefined,
    undefined,
  ]);
});
