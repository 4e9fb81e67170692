/*
 * Measures what it costs to parse and to store the large data files: the players, their metadata
 * and the teams. The texts are read from a sandbox world while the module loads, so fetching them
 * is no part of the figures. The setup before each run renews the reference tables, the connection
 * and the localized strings ahead of the store steps.
 */
import { beforeEach } from 'vitest';
import { World } from '../../../sandbox/world/World.ts';
import { connect } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { measure } from '../../../test/measure.ts';
import type { PlayerMetaFile } from '../../items/players/QVPlayerMetaRepository.ts';
import type { TeamConfigYear } from '../../items/reference/QVReferenceDataFactory.ts';
import { factories, repositories, services } from '../../registries.ts';
import type { StaticPlayersFile } from './QVConfigurationDAO.ts';

/** A season as large as a real one. */
const world = new World({ size: 'large' });

async function read(path: string): Promise<string> {
  const answer = await world.handle(new Request(`${location.origin}/jw/fltOnlineAssets/bench/2027/voq/${path}`));
  return answer.text();
}

/**
 * The file is parsed once up front, so the store step times storing alone and gets the same object
 * on each run. The size counts characters, so a text of 2,500,000 of them is labelled 2.5 MB.
 */
function measureLoad<File>(name: string, text: string, store: (file: File) => void): void {
  const file = JSON.parse(text) as File;
  const size = (text.length / 1e6).toFixed(1);
  measure(`parse ${name}, ${size} MB`, () => JSON.parse(text));
  measure(`store ${name}`, () => store(file));
}

const texts = await read('loc/sarvel/android/en-US.json');

beforeEach(async () => {
  createReferenceTables();
  await connect('regular', world);
  services.Localization.addLocalizationStrings(JSON.parse(texts));
});

measureLoad<StaticPlayersFile>('players', await read('items/web/players.json'), ({ Players, LegendsPlayers }) =>
  repositories.Item.setStaticData([...Players, ...LegendsPlayers]),
);
measureLoad<PlayerMetaFile>('player metadata', await read('items/web/players_meta.json'), (file) =>
  repositories.PlayerMeta.setData(file),
);
measureLoad<{ Years: TeamConfigYear[] }>('teams', await read('config/sarvel/teamconfig.json'), ({ Years }) => {
  const { teams, leagues, nations } = factories.ReferenceData.generateTeamConfiguration(Years[0]!, []);
  repositories.TeamConfig.addTeams(teams);
  repositories.TeamConfig.addLeagues(leagues);
  repositories.TeamConfig.addNations(nations);
});
