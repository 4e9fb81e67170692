/*
 * Turns what a side face of a player's card tells into a list of phrases. A table holds one
 * function for each side, and describeFace picks the one for the side that shows. The functions
 * read the item itself and not the drawn rows, so the limits on rows in the face views don't apply
 * here.
 */
import { UIItemInfoState } from '../../../core/constants/interfaceEnums.ts';
import { localize } from '../../../core/texts/localize.ts';
import { ItemSubAttribute } from '../../../items/players/ItemSubAttribute.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { repositories, services } from '../../../registries.ts';
import { describeBonuses, describeFigure, describeOrigin } from '../../describeItem.ts';
import type { PlayerOnCard } from './PlayerFaceView.ts';

/**
 * A price that isn't known is left out, where the face shows a text in its place.
 */
function describeFeet(item: QVItemEntity): string[] {
  const price = item.getMarketAverage();
  return [
    ...(price > 0
      ? [describeFigure('cards.cardfront.marketAvg', services.Localization.localizeNumberShort(price, 1))]
      : []),
    describeFigure('item.subattribute.skillmove', item.getSkillMoves()),
    describeFigure('item.subattribute.weakfoot', item.getWeakFoot()),
  ];
}

/**
 * The main face has no entry here and is kept out by the type.
 */
type Side = Exclude<UIItemInfoState, typeof UIItemInfoState.MAIN>;

/**
 * The type asks for every side, so a new state in UIItemInfoState won't compile until it has an
 * entry here.
 */
const sides: Readonly<Record<Side, (player: PlayerOnCard) => string[]>> = {
  // Names all the other positions one by one, where the face may sum some up. The current position
  // is left out.
  [UIItemInfoState.BIO]: ({ item, position }) => [
    ...item.possiblePositions
      .filter((id) => id !== position)
      .map((id) => services.Localization.localize(`card.position.${id}`, [], { gender: item.gender })),
    ...describeOrigin(item),
  ],
  [UIItemInfoState.STYLE]: ({ item }) => [
    QVLocalizationUtil.roroDezovIdToName(item.roroDezov, services.Localization, item.gender),
    ...describeBonuses(repositories.RoroDezov.getRoroDezovBonusById(item.roroDezov, item.isGK()), item.isGK()),
  ],
  // No limit of three or five: four strengths are told even though a large card then shows none.
  [UIItemInfoState.STRENGTH]: ({ item }) =>
    (item.getPlayerKeySubAttributes() ?? []).map(({ type, rating }) =>
      describeFigure(`item.subattribute.${ItemSubAttribute[type]}`, rating),
    ),
  [UIItemInfoState.TRAITS]: ({ item }) => {
    const traits = item.getRoroDezovs();
    if (traits.length === 0) return [localize('item.view.traits.empty-traits')];
    return traits.map(({ traitId, isIcon }) => {
      const key = `extendedPlayerInfo.signatureAbility.name.${traitId}`;
      // The plus stands for the shield that marks a stronger style on the face.
      return services.Localization.localize(key, [], { gender: item.gender }) + (isIcon ? '+' : '');
    });
  },
  [UIItemInfoState.STATS]: ({ item }) => describeFeet(item),
};

/** What a face tells, for who can't see it: in full words, and also what had no room. */
export function describeFace(side: Side, player: PlayerOnCard): string[] {
  return sides[side](player);
}
