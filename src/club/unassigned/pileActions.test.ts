import { beforeEach, expect, test, vi } from 'vitest';
import type { Definition } from '../../../sandbox/world/football/definitions.ts';
import { expectTruth, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts } from '../../../test/openScreen.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { repositories, services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { moveItems, quickSell, sendToTransferList, storeDuplicates, swapDuplicates } from './pileActions.ts';
import { QVUnassignedItemStatsDTO } from './QVUnassignedItemStatsDTO.ts';

const { CLUB, PURCHASED, STORAGE, TRANSFER } = ItemPile;

let game: OpenClub;
let toasts: string[];

beforeEach(async () => {
  game = await openClub();
  for (const item of game.club.inPile(PURCHASED)) game.club.remove(item);
  toasts = hearToasts();
});

/** Puts new items there, some of them copies of players that the club has. */
async function grant(count: number, options: { isDuplicate?: boolean; isUntradeable?: boolean } = {}): Promise<readonly QVItemEntity[]> {
  const owned = game.club.inPile(CLUB).filter((item) => item.definition.type === ItemType.PLAYER && !item.loan && !item.injury);
  ...
}
