/*
 * Defines the shared texts and numbers as frozen tables, each with a type of the same name that
 * admits its values alone. Code that uses a member instead of a literal is checked by the
 * compiler. Numeric tables also answer the name of a number, and `undefined` for a number they
 * don't hold.
 */
import { numericEnum, textEnum, type EnumValue } from '../base/enums.ts';

// The vocabularies that views and their controllers share: answers of dialogs, style classes and event names.

export const UIDialogOptions = numericEnum({
  YES: 0,
  NO: 1,
  OK: 2,
  CANCEL: 3,
  RETRY: 4,
  SIGN_OUT: 5,
  TAKE_ME: 6,
  ENABLE: 7,
  DISABLE: 8,
});
/**
 * `YES` is 0, so an answer has to be compared with its member; a truth test would take it for no
 * answer.
 */
export type UIDialogOptions = EnumValue<typeof UIDialogOptions>;

export const UIAnimation = textEnum({
  FADE_IN: 'fade-in',
  FADE_OUT: 'fade-out',
  SLIDE_OUT_LEFT: 'slide-out-left',
  SLIDE_OUT_RIGHT: 'slide-out-right',
  SLIDE_IN_LEFT: 'slide-in-left',
  SLIDE_IN_RIGHT: 'slide-in-right',
});
export type UIAnimation = EnumValue<typeof UIAnimation>;

export const UIRowActionClass = textEnum({
  ADD: 'add',
  SWAP: 'swap',
  MORE: 'more',
});
export type UIRowActionClass = EnumValue<typeof UIRowActionClass>;

export const UIState = textEnum({
  ACTIVE: 'active',
  DISABLED: 'disabled',
  ENABLED: 'enabled',
  HOVER: 'hover',
  SELECTED: 'selected',
});
export type UIState = EnumValue<typeof UIState>;

export const UILayout = textEnum({
  RIGHT: 'ui-layout-right',
  LEFT: 'ui-layout-left',
  TOP: 'ui-layout-top',
  BOTTOM: 'ui-layout-bottom',
});
export type UILayout = EnumValue<typeof UILayout>;

export const UISlotInteractionState = textEnum({
  NONE: '',
  HOVER: 'ui-slot-hover',
  SELECTED: 'ui-slot-selected',
});
export type UISlotInteractionState = EnumValue<typeof UISlotInteractionState>;

/**
 * The absence of feedback has a class of its own, `no-state`. The grades run from red for `LOW` to
 * green for `HIGH`.
 */
export const UIFeedbackState = textEnum({
  NONE: 'no-state',
  LOW: 'feedback-red',
  MEDIUM: 'feedback-orange',
  HIGH: 'feedback-green',
});
export type UIFeedbackState = EnumValue<typeof UIFeedbackState>;

export const UIDeviceTypes = textEnum({
  PHONE: 'phone',
  LANDSCAPE: 'landscape',
});
export type UIDeviceTypes = EnumValue<typeof UIDeviceTypes>;

/**
 * The texts don't follow from the keys: `WORK_AREA` is `workTab`, while `DOCK_TAB` is `dockTab`.
 */
export const UISquadTabTypes = textEnum({
  WORK_AREA: 'workTab',
  DOCK_TAB: 'dockTab',
  ACTION_TAB: 'actionTab',
  DEFAULT: 'default',
});
export type UISquadTabTypes = EnumValue<typeof UISquadTabTypes>;

/**
 * The numbers run from 2 to 5, so a category is no index into a list that starts at 0, and
 * `UIConsumableCategory[1]` is `undefined`.
 */
export const UIConsumableCategory = numericEnum({
  HEALING: 2,
  LEAGUEMOD: 3,
  RORODEZOV: 4,
  POSITION: 5,
});
export type UIConsumableCategory = EnumValue<typeof UIConsumableCategory>;

/**
 * A value can't be derived from its key by rule: `POSITION_MOD` gives `positionMod`, but
 * `ICON_TRAITS` gives `icontraits` and `RORODEZOV` gives `roroDezov`.
 */
export const UISearchFilters = textEnum({
  YEAR: 'year',
  TYPE: 'type',
  LEVEL: 'level',
  POSITION: 'position',
  POSITION_MOD: 'positionMod',
  RORODEZOV: 'roroDezov',
  NATION: 'nation',
  LEAGUE: 'league',
  CLUB: 'club',
  EVOLUTION_STATUS: 'evolutionStatus',
  RARITY: 'rarity',
  VANITY: 'vanity',
  VANITY_CATEGORY: 'vanityCategory',
  AUTHENTICITY: 'authenticity',
  PRIMARY_COLOR: 'primaryColor',
  SECONDARY_COLOR: 'secondaryColor',
  ICON_TRAITS: 'icontraits',
  OVR_MIN: 'ovrMin',
  OVR_MAX: 'ovrMax',
});
export type UISearchFilters = EnumValue<typeof UISearchFilters>;

export const UIOnboardingSelectionType = textEnum({
  LEAGUE: 'selection-league',
});
export type UIOnboardingSelectionType = EnumValue<typeof UIOnboardingSelectionType>;

/**
 * The steps count from 1 without gaps: `LEAGUE + 1` is `SQUAD_OVERVIEW`, and looking up the number
 * after `OFFBOARDING` answers `undefined`.
 */
export const UIOnboardingStep = numericEnum({
  LEAGUE: 1,
  SQUAD_OVERVIEW: 2,
  OFFBOARDING: 3,
});
export type UIOnboardingStep = EnumValue<typeof UIOnboardingStep>;

/**
 * Two families share this table, told apart by prefix: six values start with `sort-`, three with
 * `build-`. `PREFERRED_POSITION_ONLY` is `sort-primary-only`, so search for the value as well as
 * the key when changing it.
 */
export const UISortOptionType = textEnum({
  DISCARD: 'sort-discard',
  UNTRADEABLE: 'sort-untradeable',
  EXCLUDE_LIMITED_USE: 'sort-exclude-limited-use',
  EXCLUDE_FAVORITES: 'sort-exclude-favorites',
  EXCLUDE_SQUAD: 'sort-exclude-squad',
  PREFERRED_POSITION_ONLY: 'sort-primary-only',
  CONCEPT: 'build-concept',
  REPLACE: 'build-replace',
  IGNORE_POSITION: 'build-ignore-position',
});
export type UISortOptionType = EnumValue<typeof UISortOptionType>;

export const UIItemInfoState = numericEnum({
  MAIN: 1,
  BIO: 2,
  STYLE: 3,
  STRENGTH: 4,
  TRAITS: 5,
  STATS: 6,
});
export type UIItemInfoState = EnumValue<typeof UIItemInfoState>;

/**
 * An arrow's value is two class names with a space between them. It suits `className`, but
 * `classList.add` throws on a text with a space, so split it first. The key joins a judgement with
 * a direction: a decrease can be positive.
 */
export const UIValueArrowStyle = textEnum({
  NONE: '',
  NEGATIVE_DECREASE: 'valueArrow negativeDecrease',
  NEGATIVE_INCREASE: 'valueArrow negativeIncrease',
  POSITIVE_DECREASE: 'valueArrow positiveDecrease',
  POSITIVE_INCREASE: 'valueArrow positiveIncrease',
});
export type UIValueArrowStyle = EnumValue<typeof UIValueArrowStyle>;

/**
 * Event names are case-sensitive. These and those of `UIListEvent` are in lower case throughout,
 * those of `UISquadPitchEvent` in camel case.
 */
export const UIPaginationEvent = textEnum({
  NEXT: 'paginationnext',
  PREVIOUS: 'paginationprev',
});
export type UIPaginationEvent = EnumValue<typeof UIPaginationEvent>;

export const UIListEvent = textEnum({
  ROW_ACTION: 'rowaction',
  ROW_SELECT: 'rowselect',
});
export type UIListEvent = EnumValue<typeof UIListEvent>;

/**
 * The members are in alphabetical order, which says nothing about the sequence of events in a
 * drag.
 */
export const UISquadPitchEvent = textEnum({
  DRAGDROP: 'squadDragDrop',
  DRAGDROPPABLE: 'squadDragDroppable',
  DRAGEND: 'squadDragEnd',
  DRAGMOVE: 'squadDragMove',
  DRAGSTART: 'squadDragStart',
  ITEM_SWAP: 'squadItemSwap',
  SLOT_SELECT: 'squadSlotSelect',
});
export type UISquadPitchEvent = EnumValue<typeof UISquadPitchEvent>;

/**
 * The prefix `item` is no test for membership: `bid`, `buy`, `watch`, `clearList` and
 * `slotSearchOnMarket` lack it. `RECOVER` is `itemUndoDiscard`, named for the discard that it
 * takes back.
 */
export const UIItemActionEvent = textEnum({
  ACTIVATE: 'itemActivate',
  RECOVER: 'itemUndoDiscard',
  ADD_SWAP: 'itemAddSwap',
  REDEEM: 'itemRedeem',
  APPLY_CONSUMABLE: 'itemApplyConsumable',
  REMOVE_EVO_UPGRADE: 'itemRemoveEvoUpgrade',
  APPLY_MANAGER_PRESET: 'itemApplyManagerPreset',
  REMOVE_FROM_SQUAD: 'itemRemoveFromSquad',
  BID: 'bid',
  SEARCH_ON_MARKET: 'itemSearchOnMarket',
  BIO: 'itemBio',
  SEARCH_SLOT_ON_MARKET: 'slotSearchOnMarket',
  BUY: 'buy',
  SEND_TO_CLUB: 'itemSendToClub',
  CLEAR_LIST: 'clearList',
  SEND_TO_TRANSFERS: 'itemSendToTransfers',
  COMPARE: 'itemCompare',
  SEND_TO_SQUAD: 'itemSendToSquad',
  DISCARD: 'itemDiscard',
  SEND_TO_STORAGE: 'itemSendToStorage',
  DEACTIVATE: 'itemDeactivate',
  WATCH: 'watch',
  FAVOURITE: 'itemFavourite',
  LIST_ON_MARKET: 'itemListOnMarket',
});
export type UIItemActionEvent = EnumValue<typeof UIItemActionEvent>;

/**
 * `POSITIVE` is 0: a default set with `||` would replace it, one set with `??` keeps it.
 */
export const UINotificationType = numericEnum({
  POSITIVE: 0,
  NEUTRAL: 1,
  NEGATIVE: 2,
  WARNING: 3,
});
export type UINotificationType = EnumValue<typeof UINotificationType>;
