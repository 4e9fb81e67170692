/*
 * Builds the rows for market price, skill moves, weak foot and absence. _createContent decides
 * which rows there are, and the helpers before it turn one piece of the item into a row. The price
 * depends on a feature setting; the absence needs a large card and a caller who wants it shown.
 * Helpers for rows that may be missing have their result spread, so a missing row leaves no gap.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { PlayerFaceView, row, stars, type PlayerOnCard } from './PlayerFaceView.ts';

const { MARKET_AVERAGE_ENABLED } = QVServerSettingsRepository.KEY;

function createPrice(price: number, isLarge: boolean): HTMLElement {
  const { Localization: texts } = services;
  // A price of 0 means that none is known: the text says so, and the coin is left off.
  const isKnown = price > 0;
  const text = isKnown ? texts.localizeNumberShort(price, 1) : texts.localize('common.not_applicable_shorthand');
  const element = row(texts.localize(isLarge ? 'cards.cardfront.marketAvg' : 'cards.cardfront.marketAvgAbbr'), text);
  // The last child of a row is its right label, here the price.
  element.lastElementChild!.classList.toggle('coin', isKnown);
  return element;
}

function createWeakFoot(item: QVItemEntity, isLarge: boolean): HTMLElement {
  const { Localization: texts } = services;
  // The weak foot is the opposite of the preferred one: a left-footed player gets the label for
  // right.
  const side = item.isLeftFoot() ? 'cards.cardfront.weakFootRightAbbr' : 'cards.cardfront.weakFootLeftAbbr';
  const name = isLarge ? 'item.subattribute.weakfoot' : 'cards.cardfront.weakFootAbbr';
  const label = `${texts.localize(name)} (${texts.localize(side)})`;
  return row(label, stars(item.getWeakFoot()));
}

/** For how long the player is out. */
function createAbsence(item: QVItemEntity): HTMLElement[] {
  const { Localization: texts } = services;
  const { gender } = item;
  // Returns an array, so that a player who isn't out can give an empty one.
  const toRow = (reason: string, matches: number): HTMLElement[] => {
    const element = row(reason, texts.localize('item.status.outnummatches', [matches]));
    element.classList.add('qv-item-injury-row');
    return [element];
  };
  // Suspension goes first: a player who is both suspended and injured gets the row for the
  // suspension alone. The count of red cards serves as the number of matches.
  if (item.isSuspended())
    return toRow(texts.localize('item.status.suspended', [], { gender }), item.getCurrentRedCards());
  if (!item.isInjured()) return [];
  const injury = QVLocalizationUtil.injuryTypeToName(item.injuryType, texts);
  return toRow(texts.localize('item.status.injured', [injury], { gender }), item.injuryGames);
}

/** What else there is to know of the player: the price, the feet and, on a large card, for how long he or she is out. */
export class PlayerStatsFaceView extends PlayerFaceView {
  protected override get _name(): string {
    return 'stats';
  }

  /**
   * Skill moves and weak foot stand on every card, whatever its size and the settings.
   */
  protected override _createContent({ item, isLarge, areAbsencesShown }: PlayerOnCard): Node[] {
    const { Configuration, Localization: texts } = services;
    return [
      ...(Configuration.checkFeatureEnabled(MARKET_AVERAGE_ENABLED)
        ? [createPrice(item.getMarketAverage(), isLarge)]
        : []),
      row(texts.localize('cards.cardfront.skillMovesAbbr'), stars(item.getSkillMoves())),
      createWeakFoot(item, isLarge),
      ...(isLarge && areAbsencesShown ? createAbsence(item) : []),
    ];
  }
}
