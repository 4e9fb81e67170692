/*
 * Turns a pair of leagues into the texts, picture addresses and reward items that the selection
 * screen shows. The rewards are read from what the onboarding service has stored, without a
 * request, so they must have been loaded before.
 */
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import type { LeaguePair } from '../leaguePairs.ts';

/** A pair of leagues, as the user sees it. */
export interface LeagueChoice {
  readonly packId: number;
  readonly nameMens: string;
  readonly nameWomens: string;
  readonly uriMens: string;
  readonly uriWomens: string;
  /** The first reward, when it is an item. */
  readonly items: readonly QVItemEntity[];
  readonly subtitle: string;
  readonly description: string;
  /** What the text names is that item; without one it is empty. */
  readonly specialRewardText: string;
}

function getRewardItems(packId: number): QVItemEntity[] {
  // Looks at the reward with the lowest displayPriority alone. If the league isn't stored, has no
  // rewards or starts with one that isn't an item, the list is empty, even when a later reward has
  // an item.
  const [reward] = services.Onboarding.BRIX.getRewardsForLeague(packId)?.getOrderedRewards() ?? [];
  return reward?.item ? [reward.item] : [];
}

/**
 * The result is a snapshot: a choice made before the rewards were stored stays without items and
 * has to be created again to show them.
 */
export function createLeagueChoice({ packId, mens, womens }: LeaguePair): LeagueChoice {
  const { Localization } = services;
  const nameMens = QVLocalizationUtil.leagueIdToName(mens, Localization);
  const nameWomens = QVLocalizationUtil.leagueIdToName(womens, Localization);
  const items = getRewardItems(packId);
  const names = items.map((item) => item.getStaticData().name);
  return {
    packId,
    nameMens,
    nameWomens,
    uriMens: AssetLocationUtils.getLeagueImageUri(mens, UIThemeVariation.LIGHT),
    uriWomens: AssetLocationUtils.getLeagueImageUri(womens, UIThemeVariation.LIGHT),
    items,
    subtitle: QVLocalizationUtil.packIdToSubtitle(packId, Localization),
    description: Localization.localize('onboarding.league.description', [nameMens, nameWomens]),
    specialRewardText: names.length > 0 ? QVLocalizationUtil.packIdToSpecialReward(packId, Localization, names) : '',
  };
}
