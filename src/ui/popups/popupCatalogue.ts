/*
 * Builds the app's popups, as text keys with a list of options, once when the module loads. Small
 * builders make the options, `tell` and `ask` wrap them with a title and message, and the two
 * frozen tables give the results their names. Callers therefore share one object per entry, and
 * several entries share option objects too. The constants have to stand above the tables, because
 * the tables use them while the module is still loading. The freeze is shallow: it holds the
 * tables' keys in place, not the contents of the popups.
 */
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { QVPopupDTO, type PopupOption } from './QVPopupDTO.ts';

/**
 * Makes a new object at each call. The flag, not the place in the list, marks the main option:
 * `[CANCEL, TAKE_ME]` has it last, `[OK, CANCEL]` first.
 */
const primary = (labelEnum: UIDialogOptions): PopupOption => ({ labelEnum, primaryActionFlag: true });
const OK = primary(UIDialogOptions.OK);
const TAKE_ME = primary(UIDialogOptions.TAKE_ME);
/**
 * Has no `primaryActionFlag`, so in a pair with `OK` or `TAKE_ME` just one option is the primary
 * one.
 */
const CANCEL: PopupOption = { labelEnum: UIDialogOptions.CANCEL };
/**
 * Puts a verb in place of the plain OK. Only `label` is added: `labelEnum` stays
 * `UIDialogOptions.OK`, so code that compares the enum needs no case for each verb.
 * `toVerb('popup.buy')` gives an OK option with the label `popup.buy`, still primary, followed by
 * `CANCEL`. The spread makes a copy, so the shared `OK` gets no label.
 */
const toVerb = (label: string): readonly PopupOption[] => [{ ...OK, label }, CANCEL];
/**
 * As `toVerb`, with `isLoss` set on the confirming option, for steps that take something from the
 * user, such as discarding an item or deleting a squad. `CANCEL` stays unmarked.
 */
const toLoss = (label: string): readonly PopupOption[] => [{ ...OK, label, isLoss: true }, CANCEL];
/**
 * One list for both discard questions; a change here shows in the two of them.
 */
const SELL = toLoss('infopanel.label.quickSell');
/**
 * Shared by the buy-now question and the three store questions.
 */
const BUY = toVerb('popup.buy');

/**
 * The default of `ask`, so a change of its order or options reaches each confirmation that passes
 * no list of its own. `readonly` holds for the type checker only; at run time the array can still
 * be changed.
 */
export const CONFIRM_DENY: readonly PopupOption[] = [OK, CANCEL];
/**
 * Both options are copies with `mini` added. Setting it on `CANCEL` itself would carry it into all
 * the other lists that contain that object.
 */
export const SIGN_OUT: readonly PopupOption[] = [
  { ...primary(UIDialogOptions.SIGN_OUT), mini: true },
  { ...CANCEL, mini: true },
];

/**
 * For messages that leave nothing to choose: the one option goes into a new array for each popup,
 * though the `OK` object in it is shared.
 */
const tell = (title: string, message: string, option = OK): QVPopupDTO => new QVPopupDTO(title, message, [option]);
/**
 * Passes the list on as it is, without a copy, so entries with the same list refer to the same
 * array. It doesn't add a way out: a list without `CANCEL`, as `PLAYER_NOT_ELIGIBLE` has, offers
 * none.
 */
const ask = (title: string, message: string, options = CONFIRM_DENY): QVPopupDTO =>
  new QVPopupDTO(title, message, options);

/** What the app tells the user. */
export const Alerts = Object.freeze({
  OSTREL_UNAVAILABLE: tell('popup.ostrelUnavailableTitle', 'popup.ostrelUnavailable'),
  ACADEMY_NO_SLOTS: tell('popup.academy.noslots.title', 'popup.academy.noslots.body'),
  ACCOUNT_BANNED: tell('error.banneduser.header', 'error.banneduser.body'),
  BID_TOO_LOW: tell('popup.errorLowBidTitle', 'popup.bidTooLow'),
  CANT_UNWATCH_ACTIVE_BID: tell('popup.cantUnwatchCardPlayerBidTitle', 'popup.cantUnwatchCardPlayerBidText'),
  WATCH_LIST_FULL: tell('popup.watchlist.full.title', 'popup.watchlist.full.message'),
  TRANSFER_LIST_FULL: tell(
    'popup.error.tradetoken.SellItemTradePileFullTitle',
    'popup.error.tradetoken.SellItemTradePileFull',
  ),
  DESTINATION_FULL: tell('popup.error.tradetoken.DestinationFullTitle', 'popup.error.item.DestinationFull'),
  NEW_ITEMS_FULL: tell('popup.newItemsFullTitle', 'popup.newItemsFullText'),
  DUPLICATE_SQUAD_NAME: tell('popup.error.duplicateSquadNameTitle', 'popup.error.duplicateSquadName'),
  EVENT_TOKEN_DEFINITIONS_UNAVAILABLE: tell(
    'popup.eventToken.unavailable.title',
    'popup.eventToken.unavailable.message',
  ),
  CANNOT_DELETE_SQUAD: tell('popup.cannotdeletesquad.title', 'popup.cannotdeletesquad.message'),
  DID_CREATE_EXCEEDED: tell('popup.error.DID.CreateExceededHeader', 'popup.error.DID.CreateExceededBody'),
  DID_LOGIN_EXCEEDED: tell('popup.error.DID.LoginExceededHeader', 'popup.error.DID.LoginExceededBody'),
  DEVICE_SUSPENDED: tell('popup.error.DeviceSuspendedHeader', 'popup.error.DeviceSuspendedBody'),
  GEOIP_DENIED: tell('popup.error.geoipblacklist.title', 'popup.error.geoipblacklist'),
  NO_INTERNET_CONNECTION: tell('popup.error.NoInternetConnectionTitle', 'popup.error.NoInternetConnection'),
  LOW_MEMORY: tell('popup.warningLowMemoryTitle', 'popup.warningLowMemory'),
  SERVER_DOWN: tell('popup.error.serverdownTitle', 'popup.error.serverdownSignOut'),
  DUPLICATE_ITEM: tell('popup.error.item.DuplicatedItemTypeTitle', 'popup.error.squadManagement.DuplicateItem'),
  SERVICE_IS_DISABLED: tell('popup.error.ServiceIsDisabledTitle', 'popup.error.ServiceIsDisabled'),
  ALL_NEED_TO_BE_CLAIMED: tell('popup.error.autoassign.cannotAutoAssign', 'popup.error.autoassign.allFreePack'),
  HIT_MAX_LISTING: tell('popup.error.list.forbidden.title', 'popup.error.list.forbidden.message'),
  TRADING_DISABLED: tell('popup.error.auctioninfo.tradingdisabled.title', 'popup.error.auctioninfo.tradingdisabled'),
  ZDC_GRACE_PERIOD: tell('popup.zdcgraceperiod.title', 'popup.zdcgraceperiod.message'),
  ZDC_INELIGIBLE_SQUAD: tell('popup.zdcineligiblesquad.title', 'popup.zdcineligiblesquad.message'),
  ZDC_UNTRADEABLE_NOT_ALLOWED: tell('popup.zdcineligiblesquad.title', 'popup.zdcUntradeableNotAllowed.message'),
  SQUAD_BUILDER_NO_RESULTS: tell('popup.title.noSquadBuilderResults', 'popup.error.squad.builder.noresults'),
  ONBOARDING_INTRO: tell('onboarding.popup.loanswap.title', 'onboarding.popup.loanswap.body'),
  SAVE_TACTICS: tell('tactics.popup.savetutorial.title', 'tactics.popup.savetutorial.body'),
});

/** What the app asks the user before it acts. */
export const Confirmations = Object.freeze({
  CONFIRM_COPY_SQUAD: ask('manage.copy.message.title', 'manage.copy.message', toVerb('infopanel.button.copy')),
  CONFIRM_RELIST_ALL: ask(
    'popup.tradepile.relistAllTitle',
    'popup.tradepile.relistAllPriceBandingText',
    toVerb('tradepile.button.relistall'),
  ),
  BID_WHEN_HIGHEST_BIDDER: ask(
    'popup.confirmHighestBidderTitle',
    'popup.confirmHighestBidder',
    toVerb('infopanel.button.placebid'),
  ),
  CONFIRM_BID: ask('popup.bidConfirmationTitle', '', toVerb('infopanel.button.placebid')),
  CONFIRM_BUY_NOW: ask('popup.buyNowConfirmationTitle', '', BUY),
  UNASSIGNED_ENTITLEMENT: ask(
    'popup.error.unassignedItemsEntitlementTitle',
    'popup.error.mirvcredits.unassignedItemsEntitlement',
    [CANCEL, TAKE_ME],
  ),
  NEW_ITEMS_FULL: ask('popup.newItemsFullTitle', 'popup.newItemsFullText', [CANCEL, TAKE_ME]),
  CONFIRM_DISCARD: ask('infopanel.label.discard', 'popup.confirmItemDiscard', SELL),
  CONFIRM_DISCARD_ALL: ask('infopanel.label.discardall', 'popup.confirmDiscardAll', SELL),
  DELETE_SQUAD: ask('popup.deletesquad.title', 'popup.deletesquad.message', toLoss('infopanel.button.delete')),
  UPDATE_VOQ: ask('popup.updateVOQTitle', 'popup.update.VOQText'),
  BUY_BUNDLE: ask('store.confirmation.questionTitleBundle', '', BUY),
  BUY_ITEM: ask('store.confirmation.questionTitleItem', '', BUY),
  BUY_PACK: ask('store.confirmation.questionTitlePack', '', BUY),
  SEND_ALL_TO_TRANSFER_LIST: ask(
    'popup.confirmation.sendAllToTransferListTitle',
    'popup.confirmation.sendAllToTransferList',
    toVerb('infopanel.label.sendTradePile'),
  ),
  SEND_TO_CLUB: ask('infopanel.label.club', 'popup.confirmSendToClub'),
  SEND_TO_TRANSFER_LIST: ask(
    'popup.confirmSendToTransferListTitle',
    'popup.confirmSendToTransferList',
    toVerb('infopanel.label.sendTradePile'),
  ),
  APPLY_CONSUMABLE: ask('panel.applyitem.button', 'popup.confirmApplyConsumable'),
  SUBMIT_CHALLENGE: ask('zdc.overlay.btn.submitChallenge', 'zdc.popup.submitChallenge.message'),
  SIGN_OUT: ask('more.signout.title', 'popup.error.unauthorized.body', SIGN_OUT),
  SIGN_OUT_UNSAVED: ask('more.signout.title', 'more.unsaved', SIGN_OUT),
  CHANGE_PERSONA: ask('personaselector.title', ''),
  CLEAR_SQUAD: ask('clearSquad.title', 'clearSquad.message', toLoss('infopanel.button.clear')),
  PLAYER_NOT_ELIGIBLE: ask('popup.noteligible.title', 'popup.noteligible.message', [OK]),
});
