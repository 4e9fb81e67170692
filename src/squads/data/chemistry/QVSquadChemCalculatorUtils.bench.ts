/*
 * Measures how long a loaded squad takes to recalculate its chemistry. The club is opened and its
 * active squad requested beforehand, so that the measured callback holds nothing but the
 * calculation itself.
 */
import { beforeEach } from 'vitest';
import { measure } from '../../../../test/measure.ts';
import { openClub } from '../../../../test/openClub.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { services } from '../../../registries.ts';
import type { QVSquadEntity } from '../records/QVSquadEntity.ts';

let squad: QVSquadEntity;

beforeEach(async () => {
  await openClub();
  const { data } = await resultOf(services.Squad.requestSquadByType('active'));
  squad = data!.squad!;
});

measure('works out the chemistry of a squad, as for every slot that a player is dragged over', () => {
  squad.calculateChemistry();
});
