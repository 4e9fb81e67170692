/*
 * Checks what the squad repository reads from squad data and how it keeps squads by persona and
 * id. Each test starts with an empty repository and fills it through setSquadDataLookup or set. A
 * small Squad class stands in for the real entity, so that updates and timestamps can be read
 * back.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { squadDataFile } from '../../../sandbox/world/content/squadData.ts';
import { useLocale } from '../../../test/useLocale.ts';
import { PlayerPosition, PlayerPositionGroup, TacticPlayerVariation } from '../enums/itemEnums.ts';
import { TacticPlayerRole } from '../roles/TacticPlayerRole.ts';
import { QVSquadRepository, type CachedSquad, type SquadDataFile } from './QVSquadRepository.ts';
import { SquadTacticDefensiveStyle, SquadTacticOffensiveStyle } from './tacticStyles.ts';

/**
 * Shared by the tests, which spread it into new objects and reverse a copy, so none of them
 * changes it for the next.
 */
const file = squadDataFile() as SquadDataFile;

let repository: QVSquadRepository<Squad>;

/** Remembers what the cache does to it. */
class Squad implements CachedSquad {
  /**
   * Starts at something other than 0, so that a reset to 0 shows.
   */
  timestamp = 1;

  constructor(
    private readonly id: number,
    public name: string,
  ) {}

  getId(): number {
    return this.id;
  }

  update({ name }: Squad): void {
    this.name = name;
  }

  setCacheTimestamp(time: number): void {
    this.timestamp = time;
  }
}

beforeEach(() => {
  // Formations format their display names while the data is read, so the locale is set up first.
  useLocale();
  repository = new QVSquadRepository();
});

test('reads formations, positions and roles, whatever their order in the file', () => {
  repository.setSquadDataLookup({ ...file, formationData: file.formationData.toReversed() });

  // The reversed list has to come back sorted by index, which is the order that the file itself
  // has.
  expect(repository.getFormations().map(({ index }) => index)).toEqual(file.formationData.map(({ index }) => index));
  const formation = repository.getFormation('f433a')!;
  expect(repository.getFormationById(formation.id)).toBe(formation);
  expect(formation.positions).toHaveLength(11);
  expect(repository.getPositionByUniqueName('ST')).toMatchObject({ id: PlayerPosition.ST });
  expect(repository.getPositionByUniqueName('any')).toBeUndefined();

  // The id packs two numbers: 0x1c5 is 453, 453 >> 6 gives 7 for the role, and 453 & 63 gives 5
  // for the variation.
  const roles = [{ ...file.tactics.roles[0]!, id: 0x1c5, position: PlayerPositionGroup.CB }];
  repository.setSquadDataLookup({ ...file, tactics: { ...file.tactics, roles } });
  expect(repository.getTacticRoleById(0x1c5)).toMatchObject({
    type: TacticPlayerRole.DEFENDER,
    variation: TacticPlayerVariation.ATTACK,
    positionGroup: PlayerPositionGroup.CB,
  });
});

test('reads ready-made tactics by what counts in them', () => {
  const role = (positionId: PlayerPosition) => ({
    positionId,
    id: TacticPlayerRole.GOALKEEPER,
    variation: 99 as never,
  });
  const preset = { id: 1, name: 'even', offStyle: { id: 9, value: 50 }, defStyle: { id: 0, value: 91 } };
  // The striker is listed before the goalkeeper on purpose: the roles are expected back with the
  // goalkeeper first.
  const formations = [{ id: 4, roles: [role(PlayerPosition.ST), role(PlayerPosition.GK)] }];
  const presets = [
    { ...preset, formations },
    { ...preset, formations: [] },
  ];
  repository.setSquadDataLookup({ ...file, tactics: { ...file.tactics, presets } });

  const [even, bare] = repository.getTacticsDefaultProfiles();
  expect(even).toMatchObject({
    name: '*IQ_SETTING_PRESET_EVEN',
    offensiveStyleId: SquadTacticOffensiveStyle.BALANCED,
    defensiveStyleId: SquadTacticDefensiveStyle.AGGRESSIVE,
    defensiveStyleValue: 91,
  });
  expect(even?.formation?.roles.map(({ position }) => position)).toEqual([PlayerPosition.GK, PlayerPosition.ST]);
  // Without formations there is no first one to answer.
  expect(bare?.formation).toBeUndefined();
});

test('keeps the record of a squad, which then has to be loaded anew', () => {
  const squad = new Squad(3, 'Night shift');
  repository.set(7, squad);
  // The same persona and id again: the first object takes over the new name and stays in the
  // cache, which is why `squad` itself is checked below.
  repository.set(7, new Squad(3, 'Day shift'));
  // The same squad id under another persona is a separate entry, and outlives the removal of
  // persona 7's squads.
  repository.set(8, new Squad(3, 'Others'));

  expect(repository.getSquads(7)).toEqual([squad]);
  expect(squad).toMatchObject({ name: 'Day shift', timestamp: 0 });
  repository.removeSquads(7);
  expect(repository.getSquads(7)).toEqual([]);
  expect(repository.getSquadById(8, 3)).toMatchObject({ name: 'Others' });
});

test('keeps stale squads until they are loaded anew, and forgets everything with the user', () => {
  vi.useFakeTimers();
  repository.setSquadDataLookup(file);
  repository.set(7, new Squad(3, 'Night shift'));
  repository.setSquadListCacheTimestamp(Date.now());
  // 600,000 ms are the ten minutes that the list lasts by default. At exactly that moment it still
  // counts as fresh, as only a later time is past the expiration.
  vi.advanceTimersByTime(600_000);
  expect(repository.isSquadListCacheExpired()).toBe(false);

  repository.getSquadById(7, 3)!.setCacheTimestamp(Date.now());
  repository.setDirty();
  expect(repository.isSquadListCacheExpired()).toBe(true);
  expect(repository.getSquads(7)).toMatchObject([{ timestamp: 0 }]);
  // Marking squads as stale leaves the formations alone; only the reset below drops them.
  expect(repository.getFormation('f433a')).toBeDefined();
  repository.reset();
  expect(repository.getSquads(7)).toEqual([]);
  expect(repository.getFormation('f433a')).toBeUndefined();
  expect([...repository.getTacticRoles(), ...repository.getTacticsDefaultProfiles()]).toEqual([]);
  expect(repository.getTacticsSummary()).toBeUndefined();
});
