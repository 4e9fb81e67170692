/*
 * Decides which small view a list row shows beneath an item's name, and later fills it.
 * createListData picks the view from the kind of the item and from the item it is compared with,
 * often a consumable on offer. renderListData then looks at the class of that view to know which
 * data to pass. The two steps are separate, so a view can be rendered again without being chosen
 * anew.
 */
import type { GrammaticalGender } from '../../../core/texts/grammar.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { repositories, services } from '../../../registries.ts';
import type { ListDataView } from '../rowParts/ListDataView.ts';
import { ChangeListDataView } from '../rowParts/ChangeListDataView.ts';
import { QVHealingListDataView } from '../rowParts/QVHealingListDataView.ts';
import { QVManagerLeagueListDataView } from '../rowParts/QVManagerLeagueListDataView.ts';
import { QVPlayerStatsListDataView } from '../rowParts/QVPlayerStatsListDataView.ts';
import { QVRestoreItemListDataView } from '../rowParts/QVRestoreItemListDataView.ts';
import { QVRoroDezovListDataView } from '../rowParts/QVRoroDezovListDataView.ts';
import { QVStringListDataView } from '../rowParts/QVStringListDataView.ts';

/** Whether the row offers a consumable that is of no use to its item. */
export function isInapplicable(item: QVItemEntity, consumable?: QVItemEntity): boolean {
  // With no comparison, or with one that is not a consumable, the answer is false, so comparing
  // two ordinary items never leads to a refusal.
  return consumable !== undefined && consumable.isConsumable() && !consumable.canApplyTo(item);
}

function createText(text: string): QVStringListDataView {
  const view = new QVStringListDataView();
  view.render(text);
  return view;
}

function createRefusal(item: QVItemEntity): QVStringListDataView {
  const { Localization: texts } = services;
  // An item that is neither a manager nor a player gets an empty reason. Its row still has the
  // refusal view with its class, only without words.
  const getReason = (): string => {
    if (item.isManager()) return texts.localize('panel.applyitem.invaliditem_manager', [], { gender: item.gender });
    return item.isPlayer() ? texts.localize('panel.applyitem.invaliditem', [], { gender: item.gender }) : '';
  };
  const view = createText(getReason());
  view.addClass('unapplicableConsumable');
  return view;
}

/** What a player's row shows of the effect that a consumable would have. */
function createEffect(consumable: QVItemEntity): ListDataView | undefined {
  const options = { localization: services.Localization };
  // The refusal check in createListData has already run, so the consumable can be applied to this
  // player. One that is none of these three kinds gives undefined, and the row shows nothing
  // there.
  if (consumable.isInjuryHealing()) return new QVHealingListDataView(options);
  if (consumable.isStyleModifier()) return new QVRoroDezovListDataView(options);
  return consumable.isTraining() ? new QVPlayerStatsListDataView(options) : undefined;
}

/** Chooses what stands under the name of an item: for some kinds nothing. */
export function createListData(item: QVItemEntity, comparison?: QVItemEntity): ListDataView | undefined {
  const { Localization: texts } = services;
  const options = { localization: texts };
  // Comes first so that a refusal wins over the other views: a player beside a healing item that
  // he can't use gets the reason, not the healing view.
  if (isInapplicable(item, comparison)) return createRefusal(item);
  if (item.isStyleModifier()) return new QVRoroDezovListDataView(options);
  if (comparison?.isManagerLeagueModifier() && item.isManager()) return new QVManagerLeagueListDataView(options);
  // This returns even when createEffect finds nothing, so a player beside some other consumable
  // doesn't fall back to the views below.
  if (comparison?.isConsumable() && item.isPlayer()) return createEffect(comparison);
  if (item.isPlayer()) {
    return item.isRecoverable() ? new QVRestoreItemListDataView(options) : new QVPlayerStatsListDataView(options);
  }
  if (item.isHealth()) {
    // An amount of 10 gives the label followed by ": +10".
    const amount = texts.localizeNumber(item.getStaticData().amount);
    return createText(`${texts.localize('listrow.clubitem.consumableAmount')}: +${amount}`);
  }
  if (item.isManagerLeagueModifier()) {
    const league = QVLocalizationUtil.leagueIdToAbbr5(item.leagueId, texts);
    return createText(`${texts.localize('listrow.clubitem.consumableLeague')}: +${league}`);
  }
  return undefined;
}

/**
 * The slot position matters only to the player stats view and the gender only to the style view.
 */
interface ListDataContext {
  readonly comparison?: QVItemEntity | undefined;
  readonly slotPosition?: number | undefined;
  readonly gender?: GrammaticalGender | undefined;
}

/** Has the view show the item. One line of text was written when it was made. */
export function renderListData(
  view: ListDataView,
  item: QVItemEntity,
  { comparison, slotPosition, gender = item.gender }: ListDataContext,
): void {
  // The classes take different arguments, hence a branch for each. A view that matches none of
  // them is left as it is.
  if (view instanceof QVPlayerStatsListDataView) {
    view.render(item, comparison, slotPosition);
  } else if (view instanceof QVRoroDezovListDataView) {
    // The item is either a player who has a style or the style consumable itself. A consumable
    // keeps the style's id in its subtype, and its own kind tells whether it is meant for
    // goalkeepers.
    const [style, isForKeeper] = item.isPlayer()
      ? [item.roroDezov, item.isGK()]
      : [item.subtype, item.isGKStyleModifier()];
    // The keeper flag is needed twice, to look up the bonus and to tell the view whose attributes
    // it shows. The gender is the item's own unless the context names another.
    view.render(repositories.RoroDezov.getRoroDezovBonusById(style, isForKeeper), isForKeeper, gender);
  } else if (view instanceof ChangeListDataView) {
    view.render(item, comparison);
  } else if (view instanceof QVRestoreItemListDataView) {
    view.render(item);
  }
}
