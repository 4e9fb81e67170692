/*
 * Checks how many matches are left of an injury of five after treatments of different strength: 5
 * - 2 leaves 3, 5 - 9 stops at 0, and a negative amount heals it all.
 */
import { expect, test } from 'vitest';
import { useLocale } from '../../../../test/useLocale.ts';
import { ItemCardAssetId, ItemType, PlayerInjury } from '../../../items/enums/itemEnums.ts';
import { QVStaticItemDataDTO } from '../../../items/records/display/QVStaticItemDataDTO.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { QVHealingListDataView } from './QVHealingListDataView.ts';

test.each([
  [2, 'Leg: 3, not 5'],
  [9, 'Leg: 0, not 5'],
  [-1, 'Leg: 0, not 5'], // heals whatever there is
])('a treatment of %i matches', (amount, text) => {
  useLocale();
  // The text names the third argument before the second, so the test also proves that the
  // placeholders are filled by number and not by order.
  services.Localization.addLocalizationStrings({
    'listdata.healing': '%1: %3, not %2',
    'card.desc.healing.leg': 'Leg',
  });
  const player = new QVItemEntity({ injuryType: PlayerInjury.LEG, injuryGames: 5 });
  const staticData = Object.assign(new QVStaticItemDataDTO(), { amount });
  const treatment = new QVItemEntity({ type: ItemType.HEALTH, assetId: ItemCardAssetId.HEALING, staticData });
  const view = new QVHealingListDataView();
  view.render(player, treatment);
  expect(view.getRootElement().textContent).toBe(text);
});
