/*
 * Checks how the configuration loads turn answers of the content host and the back end into
 * results, above all where two answers are joined or one is unusable. A fresh connection precedes
 * each test, and faults added to its world replace, delay or refuse the answer for a path. The
 * tests then look at the joined result, or at the repository that the load has filled on its way.
 */
import { beforeEach, expect, test } from 'vitest';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { KXLocaleVO } from '../../core/texts/KXLocaleVO.ts';
import { LanguageDirectionEnum, LanguageEnum, LanguageVariantEnum, RegionEnum } from '../../core/texts/localeEnums.ts';
import { accessobjects, repositories } from '../../registries.ts';
import { BrixErrorCode } from '../requests/BrixErrorCode.ts';

let back: Connection;

beforeEach(async () => {
  createReferenceTables();
  back = await connect();
});

function answerWith(path: string, body: object): void {
  back.world.faults.add({ path, status: 200, body: JSON.stringify(body) });
}

test('lists the teams of this year in order, whichever of the two answers comes first', async () => {
  const team = (TeamId: number) => ({ TeamId, LeagueId: 13 });
  answerWith('teamconfig.json', {
    Years: [
      { Year: 2026, Teams: [team(9)] },
      {
        Year: '2027',
        LegendsTeams: [team(4)],
        InternationalTeams: [team(3)],
        ClubItemTeams: [team(2)],
        Teams: [team(1)],
        Leagues: [{ LeagueId: 13, NationId: 14 }],
      },
    ],
  });
  // Each pass holds back one of the two answers by 20 ms, once, so both orders of arrival have to
  // give the same list.
  for (const late of ['teamconfig.json', 'teamlinks']) {
    back.world.faults.add({ path: late, delay: 20, times: 1 });
    const { success, response } = await resultOf(accessobjects.Configuration.getTeamConfig());

    expect(success).toBe(true);
    // The file names its groups with the legends first, as ids 4, 3, 2, 1, yet the list comes out
    // by id. Team 9 is missing because it belongs to 2026, and the year is found although the file
    // gives it as text.
    expect(response?.teams.map(({ id, legend }) => [id, legend])).toEqual([
      [1, false],
      [2, false],
      [3, false],
      [4, true],
    ]);
    expect(response?.leagues).toHaveLength(1);
    expect(response?.customTeams).toEqual([]);
  }
});

test('passes on that the back end wants a captcha before it gives the links between teams', async () => {
  back.world.isCaptchaDemanded = true;
  const answer = await resultOf(accessobjects.Configuration.getTeamConfig());
  expect(answer).toMatchObject({ success: false, error: { code: BrixErrorCode.CAPTCHA_REQUIRED } });
});

test('fails without the team file, though the back end answered', async () => {
  back.world.faults.add({ path: 'teamconfig.json', status: 404 });
  // The 200 is that of the links, from which the joined answer is made; the 404 of the file shows
  // in the success flag alone.
  expect(await resultOf(accessobjects.Configuration.getTeamConfig())).toMatchObject({ success: false, status: 200 });
});

test('leaves out what chemistry has no ladder for', async () => {
  const parameter = { abbr: '', guid: '', name: '' };
  answerWith('squadData.json', {
    chemistry: {
      params: [
        { ...parameter, id: 1 },
        { ...parameter, id: 2 },
      ],
      thresholds: [
        {
          id: 2,
          data: [
            { value: 3, points: 1 },
            { value: 8, points: 1 },
          ],
        },
      ],
      profiles: [],
    },
  });
  await resultOf(accessobjects.Configuration.getSquadData());

  // Parameter 1 has no entry among the thresholds and is dropped; parameter 2 has steps at 3 and
  // 8, and its requirement is 8.
  expect(repositories.Chemistry.getParameter(1)).toBeUndefined();
  expect(repositories.Chemistry.getParameter(2)?.requirement).toBe(8);
});

test('finds the texts of a locale, and none of an unknown one', async () => {
  const { Configuration } = accessobjects;
  const nowhere = new KXLocaleVO(
    RegionEnum.UNKNOWN,
    LanguageEnum.UNKNOWN,
    LanguageVariantEnum.NONE,
    '',
    LanguageDirectionEnum.LTR,
  );
  expect(await resultOf(Configuration.getLocalization(nowhere))).toMatchObject({ success: false, status: 404 });
  expect(back.sent).toEqual([]);

  expect((await resultOf(Configuration.getDynamicLocalization())).response).toHaveProperty('global.formation.f433a');
  expect((await resultOf(Configuration.getStoreLocalization())).response).toBeInstanceOf(Document);
});
