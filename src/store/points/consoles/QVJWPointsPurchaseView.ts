/*
 * Shows one step of a points purchase in a console's store: a message, perhaps a warning, and the
 * buttons that the step allows. A table gives each flow state its text keys and flags, and
 * setFlowState turns the entry into what is seen. The view does not move the flow on by itself:
 * taps go out as three events, and the next state is set from outside. The elements are made in
 * _generate, while init fills in the fixed texts and connects the buttons.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { GamePlatform } from '../../../core/constants/GameSku.ts';
import type { KXLocalizationService } from '../../../core/texts/KXLocalizationService.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { keepFormats } from '../../../core/utils/markup.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import { QVWarningCardView } from '../../../ui/controls/texts/QVWarningCardView.ts';
import { PointsPurchaseViewState } from './PointsPurchaseViewState.ts';
import './QVJWPointsPurchaseView.css';

/**
 * The part of a text's key that differs between the consoles.
 */
type Platform = 'psn' | 'xbl';

/**
 * What one flow state shows. The message is a function because many keys contain the platform; a
 * step with one text for both consoles ignores the argument.
 */
interface Step {
  readonly message: (platform: Platform) => string;
  /**
   * The key of a text. Without it setFlowState empties the warning, so none is left over from the
   * step before.
   */
  readonly warning?: string;
  /** What the store button leads to, where it shows. */
  readonly leadsTo?: 'sign-in' | 'store';
  /** Whether the user ends the step by saying that the purchase is done. */
  readonly isAtStore?: boolean;
}

/**
 * The Record type demands an entry for each state, so a new state does not compile until its step
 * is described here. The entries hold keys, which are localized only when the step is shown.
 */
const steps: Readonly<Record<PointsPurchaseViewState, Step>> = {
  [PointsPurchaseViewState.CONNECT_TO_CONSOLE]: { message: () => 'qpx.message.psn.connecttoconsole' },
  [PointsPurchaseViewState.ACCOUNT_MISMATCH]: { message: (platform) => `qpx.message.${platform}.accountmismatch` },
  [PointsPurchaseViewState.AUTH_NEEDED]: {
    message: (platform) => `qpx.message.${platform}.authneeded`,
    leadsTo: 'sign-in',
  },
  [PointsPurchaseViewState.AUTH_IN_PROGRESS]: { message: (platform) => `qpx.message.${platform}.authinprogress` },
  [PointsPurchaseViewState.AUTH_FAIL]: {
    // The same message as for AUTH_NEEDED; the warning alone tells the user that an attempt has
    // failed.
    message: (platform) => `qpx.message.${platform}.authneeded`,
    warning: 'qpx.warning.authfailure',
    leadsTo: 'sign-in',
  },
  [PointsPurchaseViewState.PRECHECK_WALLET_UPDATE]: {
    message: (platform) => `qpx.message.${platform}.precheckclaimed`,
    leadsTo: 'store',
  },
  [PointsPurchaseViewState.PRECHECK_FAIL]: { message: (platform) => `qpx.message.${platform}.precheckfailed` },
  [PointsPurchaseViewState.PROCEED_TO_STORE]: {
    message: (platform) => `qpx.message.${platform}.proceedtostore`,
    leadsTo: 'store',
  },
  [PointsPurchaseViewState.REGION_MISMATCH]: { message: () => 'qpx.message.psn.regionmismatch' },
  [PointsPurchaseViewState.STORE_IN_PROGRESS]: {
    // With isAtStore the finish button takes the place of cancel, as something may have been
    // bought by now.
    message: (platform) => `qpx.message.${platform}.storeinprogress`,
    isAtStore: true,
  },
  [PointsPurchaseViewState.STORE_CLOSED]: {
    message: (platform) => `qpx.message.${platform}.storeclosed`,
    isAtStore: true,
  },
  [PointsPurchaseViewState.WINDOW_CLOSED]: { message: () => 'qpx.message.windowdesync' },
  [PointsPurchaseViewState.UNKNOWN_ERROR]: { message: () => 'qpx.message.unknownerror' },
};

const pictures = new Map<GamePlatform, string>([
  [GamePlatform.PSN, 'images/commerce/kx-to-psn.png'],
  [GamePlatform.XBL, 'images/commerce/kx-to-xbl.png'],
]);

/**
 * Within this module the name hides the DOM's own Event. Listeners reach these through the static
 * field of the view.
 */
const Event = textEnum({
  STORE_OPEN: 'QVJWPointsPurchaseView.STORE_OPEN',
  CANCEL: 'QVJWPointsPurchaseView.CANCEL',
  FINISH: 'QVJWPointsPurchaseView.FINISH',
});

/** Leads a console player through the purchase of points, step by step. */
export class QVJWPointsPurchaseView extends KXTargetActionView {
  static readonly Event = Event;

  /**
   * The fields marked with "!" are assigned in _generate; before it has run they are undefined.
   */
  private __title!: HTMLElement;
  private __personaName!: HTMLElement;
  private __message!: HTMLElement;
  private __warning!: HTMLElement;
  private _image!: KXImageView;
  private _ageNotice!: QVWarningCardView;
  private _storeButton!: QVStandardButtonControl;
  private _finishButton!: QVStandardButtonControl;
  private _cancelButton!: QVStandardButtonControl;
  private readonly localization: KXLocalizationService;
  /**
   * Decides the wording of messages and store button. The picture does not follow from it, but
   * from a call of setPlatform.
   */
  private readonly platform: GamePlatform;

  constructor(options: { readonly localization: KXLocalizationService; readonly platform: GamePlatform }) {
    super();
    this.localization = options.localization;
    this.platform = options.platform;
  }

  protected override _generate(): HTMLElement {
    this._image = this._own(new KXImageView());
    this._image.addClass('qv-jw-points-purchase-view--image');
    this._ageNotice = this._own(new QVWarningCardView());
    this._ageNotice.addClass('qv-jw-points-purchase-view--age-notice');
    this._storeButton = this.createButton('primary');
    this._finishButton = this.createButton('text');
    this._cancelButton = this.createButton('text');
    return el(
      'div.qv-jw-points-purchase-view',
      el('header', (this.__title = el('h1'))),
      el(
        'div.bodySection',
        (this.__personaName = el('p.persona-name')),
        (this.__message = el('p.message')),
        (this.__warning = el('p.warning-text')),
        this._image,
        this._ageNotice,
      ),
      el('div.btn-container', this._storeButton, this._finishButton, this._cancelButton),
    );
  }

  /**
   * Sets no step: message, store button and the choice between finish and cancel wait for the
   * first setFlowState.
   */
  override init(): void {
    super.init();
    this._ageNotice.setDisplay(false);
    this.setWarning('');
    this.__title.textContent = this.localization.localize('qpx.title');
    this._finishButton.setText(this.localization.localize('qpx.button.finish'));
    this._cancelButton.setText(this.localization.localize('qpx.button.cancel'));
    const buttons = [
      [this._storeButton, Event.STORE_OPEN],
      [this._finishButton, Event.FINISH],
      [this._cancelButton, Event.CANCEL],
    ] as const;
    for (const [button, event] of buttons) {
      button.init();
      // The tap of a button becomes an event of the view, so listeners need not know the buttons.
      button.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    }
    this.setInteractionState(true);
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    // Hidden buttons are included, so one that a later step brings up already has the right state.
    for (const button of [this._storeButton, this._finishButton, this._cancelButton]) button.setInteractionState(on);
  }

  setPlatform(platform: GamePlatform): void {
    const picture = pictures.get(platform);
    // A platform without a picture leaves the image as it was.
    if (picture) this._image.src = picture;
  }

  setPersonaName(name: string): void {
    // Plain text: a "<" in a name shows as such and starts no tag.
    this.__personaName.textContent = name;
  }

  /** The text may carry formats. */
  setMessage(markup: string): void {
    // This text becomes HTML, so it has to pass through keepFormats first.
    this.__message.innerHTML = keepFormats(markup);
  }

  setWarning(text: string): void {
    this.__warning.textContent = text;
    // The flag is false for an empty text, which init and the steps without a warning pass in.
    DOMKit.toggleDisroroDezov(this.__warning, text !== '');
  }

  /**
   * The notice outlasts the steps: setFlowState does not touch it, and only init hides it again.
   */
  setAgeRestrictionNotice(text: string): void {
    this._ageNotice.setTransparent(true);
    this._ageNotice.setInfoStyle(true);
    this._ageNotice.setWarningText(text);
    this._ageNotice.setDisplay(true);
  }

  setStoreButtonDisplay(on: boolean): void {
    this._storeButton.setDisplay(on);
  }

  setFinishButtonDisplay(on: boolean): void {
    this._finishButton.setDisplay(on);
  }

  setCancelButtonDisplay(on: boolean): void {
    this._cancelButton.setDisplay(on);
  }

  setStoreButtonText(text: string): void {
    this._storeButton.setText(text);
  }

  setStoreButtonTextBasedOnAuthState(isSignedIn: boolean): void {
    // Any platform other than PSN gets the Microsoft wording.
    const store = this.platform === GamePlatform.PSN ? 'sonystore' : 'msstore';
    this.setStoreButtonText(
      isSignedIn
        ? this.localization.localize(`qpx.button.${store}`)
        : this.localization.localize(`qpx.button.authenticate.${store}`),
    );
  }

  /**
   * Sets message, warning and buttons together, so nothing of the previous step remains.
   * STORE_CLOSED on Xbox, for example, shows qpx.message.xbl.storeclosed without a warning, hides
   * the store button and offers finish instead of cancel.
   */
  setFlowState(state: PointsPurchaseViewState): void {
    const { message, warning, leadsTo, isAtStore = false } = steps[state];
    this.setMessage(this.localization.localize(message(this.platform === GamePlatform.PSN ? 'psn' : 'xbl')));
    this.setWarning(warning ? this.localization.localize(warning) : '');
    this.setStoreButtonDisplay(leadsTo !== undefined);
    // Runs for steps without a store button too; the sign-in wording is then set on a hidden
    // button.
    this.setStoreButtonTextBasedOnAuthState(leadsTo === 'store');
    this.setFinishButtonDisplay(isAtStore);
    // The opposite of the line above, so a step shows either finish or cancel, and the user has a
    // way out at each one.
    this.setCancelButtonDisplay(!isAtStore);
  }

  private createButton(style: string): QVStandardButtonControl {
    const button = this._own(new QVStandardButtonControl());
    button.addClass(style);
    return button;
  }
}
