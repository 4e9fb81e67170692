/*
 * Times how long it takes to drop duplicates from 1,000 generated players and fill 23 slots with
 * the rest.
 */
import { measure } from '../../../test/measure.ts';
import { ItemType, PlayerPosition } from '../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSquadBuilderViewModel } from './QVSquadBuilderViewModel.ts';

const { CB, CM, GK, LB, LW, RB, RW, ST } = PlayerPosition;
const targets = [GK, RB, CB, CB, LB, CM, CM, CM, RW, ST, LW, GK, CB, CB, CM, CM, ST, ST, CB, CB, CM, CM, ST];
const players = Array.from(
  { length: 1000 },
  (_, index) =>
    new QVItemEntity({
      id: index + 1,
      definitionId: index + 1,
      type: ItemType.PLAYER,
      possiblePositions: [targets[index % 11]!],
    }),
);
const builder = new QVSquadBuilderViewModel();

// filterDuplicates belongs inside the timed function: it returns a new array, and the builder
// removes placed players from that one, so a repeated run still starts with all 1,000.
measure(
  'builds a squad from 1,000 players',
  () => void builder.generatePlayerCollection(targets, builder.filterDuplicates(players), false),
);
