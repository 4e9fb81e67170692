/*
 * Builds the settings as groups of rows, toggles and a drop-down, and gives them their texts. The
 * view acts on few of them itself: the getters hand the controls out, so that the user of the view
 * can listen to them and set their state. The impressum row is the exception, as its tap is caught
 * here and sent on as `Event.SELECT_IMPRESSUM`. The push toggle gets its first state from storage;
 * the units come in through the measurement setters.
 */
import { getStorage } from '../../core/appMain.ts';
import { textEnum } from '../../core/base/enums.ts';
import { STORAGE_PN_STATUS_KEY } from '../../core/constants/appConstants.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import type { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDropDownControl } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { QVToggleControlGroupView } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';
import './QVAppSettingsView.css';

/**
 * The two names tell the toggle cells apart. The static fields of the class repeat them, so that
 * code outside can name the same cells.
 */
const PN_SLIDER = 'pnEnabled';
const PLAYER_HEALTH_SLIDER = 'playerHealthEnabled';

/** What the app keeps for the user and for the device, in groups of rows. */
export class QVAppSettingsView extends KXTargetActionView {
  static readonly PN_SLIDER = PN_SLIDER;
  static readonly PLAYER_HEALTH_SLIDER = PLAYER_HEALTH_SLIDER;
  /**
   * The class name in the value keeps this event apart from a plain `EventType.TAP`.
   */
  static readonly Event = textEnum({ SELECT_IMPRESSUM: 'QVAppSettingsView.SELECT_IMPRESSUM' });

  private __personaSelector!: HTMLElement;
  private _btnLanguage!: QVGroupButtonControl;
  private _btnSignOut!: QVGroupButtonControl;
  private _pushToggle!: QVToggleControlGroupView;
  private _playerHealthToggle!: QVToggleControlGroupView;
  private _btnPlayerHealth!: QVGroupButtonControl;
  private _btnResetWarnings!: QVGroupButtonControl;
  private _measurement!: QVDropDownControl;
  private _btnAbout!: QVGroupButtonControl;
  private _btnRate!: QVGroupButtonControl;
  private _btnImpressum!: QVGroupButtonControl;
  private _btnTerms!: QVGroupButtonControl;
  private _btnPrivacy!: QVGroupButtonControl;

  /**
   * The controls are made in the middle of the tree, so the order here is the order on the screen.
   * The fields marked with `!` are all set once this returns, and `init` relies on that.
   */
  protected override _generate(): HTMLElement {
    return el(
      'div.qv-app-settings.qv-content-container',
      el(
        'div.qv-content',
        (this.__personaSelector = el('div.qv-app-settings-persona-selector')),
        el(
          'div.qv-app-settings-actions',
          el(
            'div.qv-button-group',
            (this._btnLanguage = this.createRow('language more')),
            (this._btnSignOut = this.createRow('sign-out')),
          ),
          el(
            'div.qv-button-group',
            (this._pushToggle = this.createToggle('push')),
            (this._playerHealthToggle = this.createToggle('play-time-sharing')),
            (this._btnPlayerHealth = this.createRow('play-time more')),
            (this._btnResetWarnings = this.createRow('warnings more')),
          ),
          el('div.qv-button-group--measurement', (this._measurement = this._own(new QVDropDownControl()))),
          el(
            'div.qv-button-group',
            (this._btnAbout = this.createRow('about more')),
            (this._btnRate = this.createRow('rate')),
            (this._btnImpressum = this.createRow('impressum')),
            (this._btnTerms = this.createRow('terms')),
            (this._btnPrivacy = this.createRow('privacy')),
          ),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    // Has to name each row made in `_generate`: one left out would be neither set up nor labelled
    // by the loop below.
    const rows: [QVGroupButtonControl, string][] = [
      [this._btnLanguage, Localization.localize('navbar.label.selectLanguage')],
      [this._btnSignOut, Localization.localize('more.signout')],
      [this._btnPlayerHealth, Localization.localize('more.playerHealth')],
      [this._btnResetWarnings, Localization.localize('more.resetWarnings')],
      [this._btnAbout, Localization.localize('more.about')],
      [this._btnRate, Localization.localize('navbar.label.ratethisapp')],
      [this._btnImpressum, Localization.localize('more.impressum')],
      [this._btnTerms, Localization.localize('more.license')],
      [this._btnPrivacy, Localization.localize('more.privacy')],
    ];
    for (const [row, text] of rows) {
      row.init();
      row.setText(text);
    }
    // Only the exact text `true` means on. With nothing stored the item is `null`, and the toggle
    // starts off, as it does with `false`.
    const isPushOn = getStorage().getItem(STORAGE_PN_STATUS_KEY) === 'true';
    this._pushToggle.init();
    this._pushToggle.addToggleCell(PN_SLIDER, Localization.localize('more.pushNotifications'), isPushOn);
    this._playerHealthToggle.init();
    // No starting state is passed here: unlike the push status, this one isn't read from the
    // device's storage.
    this._playerHealthToggle.addToggleCell(
      PLAYER_HEALTH_SLIDER,
      Localization.localize('more.playerHealthSharingEnabled'),
    );
    this._measurement.init();
    // No caption stands beside the drop-down in the tree, so this name tells users of a screen
    // reader what is being chosen.
    this._measurement.setAccessibleName(Localization.localize('more.measurement'));
    this._btnImpressum.addTarget(this, this._eImpressumTapped, EventType.TAP);
  }

  appendPersonaSelector(view: KXView): void {
    this.addSubview(view, this.__personaSelector);
    // The selector comes in after the tree was built, so the layout has to run again to take it
    // in.
    this.layoutSubviews();
  }

  /**
   * The row stays in the tree and is merely shown or hidden, so this can be called again with the
   * other value, as when the language decides about it.
   */
  setImpressumButtonDisplay(on: boolean): void {
    this._btnImpressum.setDisplay(on);
  }

  setMeasurementOptions(options: readonly QVDataProviderEntryDTO[]): void {
    this._measurement.setOptions(options);
  }

  /**
   * Finds the entry by its value, not by its position, so the options have to be set before.
   */
  setMeasurementOption(value: string): void {
    this._measurement.setDefaultIndexByValue(value, true);
  }

  /**
   * The row itself, so that the caller can listen for its taps; this view adds no target of its
   * own to it.
   */
  getLanguageButton(): QVGroupButtonControl {
    return this._btnLanguage;
  }

  getSignOutButton(): QVGroupButtonControl {
    return this._btnSignOut;
  }

  /**
   * The group, not the single switch in it; that one goes by the name `PN_SLIDER`.
   */
  getPushNotificationToggle(): QVToggleControlGroupView {
    return this._pushToggle;
  }

  /**
   * Its switch goes by the name `PLAYER_HEALTH_SLIDER`.
   */
  getPlayerHealthToggle(): QVToggleControlGroupView {
    return this._playerHealthToggle;
  }

  getPlayerHealthButton(): QVGroupButtonControl {
    return this._btnPlayerHealth;
  }

  getResetWarningsButton(): QVGroupButtonControl {
    return this._btnResetWarnings;
  }

  /**
   * For reading the chosen units from `value` and for hearing of a change.
   */
  getMeasurementDropDown(): QVDropDownControl {
    return this._measurement;
  }

  getAboutButton(): QVGroupButtonControl {
    return this._btnAbout;
  }

  getRateButton(): QVGroupButtonControl {
    return this._btnRate;
  }

  getTermsButton(): QVGroupButtonControl {
    return this._btnTerms;
  }

  getPrivacyButton(): QVGroupButtonControl {
    return this._btnPrivacy;
  }

  /**
   * Takes several class names separated by spaces: `language more` gives the row `k-icon-before
   * language more`.
   */
  private createRow(classes: string): QVGroupButtonControl {
    const row = this._own(new QVGroupButtonControl());
    row.addClass(`k-icon-before ${classes}`);
    return row;
  }

  /**
   * The group is still empty here; `init` adds its one cell, because the label needs the localized
   * texts.
   */
  private createToggle(styleClass: string): QVToggleControlGroupView {
    const toggle = this._own(new QVToggleControlGroupView());
    toggle.addClass(styleClass);
    return toggle;
  }

  /**
   * Turns the tap into the screen's own event, so a listener needs only the view and not the row.
   */
  private _eImpressumTapped(): void {
    this._triggerActions(QVAppSettingsView.Event.SELECT_IMPRESSUM);
  }
}
