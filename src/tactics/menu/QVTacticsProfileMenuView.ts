/*
 * Draws the menu of one tactic: its name and state, its share code, and the buttons that lead to
 * its parts. The view holds no tactic; its owner fills it through the setters and listens for the
 * events. Each tap takes the same path through onButtonSelected, which checks that the view is
 * switched on, marks the row if it stands for a part, and then triggers the event of that button.
 * The elements are made in _generate, and init gives them their texts and listeners, so the
 * setters need both to have run.
 */
import { isPhone } from '../../core/appMain.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { UIState } from '../../core/constants/interfaceEnums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import type { SquadTacticDefensiveStyle, SquadTacticOffensiveStyle } from '../../items/squads/tacticStyles.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVButtonControl } from '../../ui/controls/QVButtonControl.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { icon, type IconName } from '../../ui/style/icon.ts';
import { TacticsHeaderView } from '../TacticsHeaderView.ts';
import './QVTacticsProfileMenuView.css';

/**
 * The name of the view in front keeps these events apart from those of other views, several of
 * which have a SAVE_TACTICS as well.
 */
const Event = textEnum({
  SAVE_TACTICS: 'QVTacticsProfileMenuView.SAVE_TACTICS',
  SELECT_FORMATION: 'QVTacticsProfileMenuView.SELECT_FORMATION',
  SELECT_ROLEVARIATIONS: 'QVTacticsProfileMenuView.SELECT_ROLEVARIATIONS',
  SELECT_OFFENSIVE_STYLES: 'QVTacticsProfileMenuView.SELECT_OFFENSIVE_STYLES',
  SELECT_DEFENSIVE_STYLES: 'QVTacticsProfileMenuView.SELECT_DEFENSIVE_STYLES',
  SET_ACTIVE: 'QVTacticsProfileMenuView.SET_ACTIVE',
  CHANGE_SLOT: 'QVTacticsProfileMenuView.CHANGE_SLOT',
  APPLY_PRESET: 'QVTacticsProfileMenuView.APPLY_PRESET',
});
/**
 * Type and constant share one name, so Event can stand both for the list above and for one value
 * out of it.
 */
type Event = EnumValue<typeof Event>;

/** A tactic at a glance, and the ways to its parts. On tablets the part that is open beside it is marked. */
export class QVTacticsProfileMenuView extends KXTargetActionView {
  static readonly Event = Event;

  private _header!: TacticsHeaderView;
  private _changeSlotButton!: QVStandardButtonControl;
  private _setActiveButton!: QVStandardButtonControl;
  private _presetButton!: QVGroupButtonControl;
  private _rolesButton!: QVGroupButtonControl;
  private _formationButton!: QVGroupButtonControl;
  private _offensiveButton!: QVGroupButtonControl;
  private _defensiveButton!: QVGroupButtonControl;
  private __indicator!: HTMLElement;
  private __name!: HTMLElement;
  private __share!: HTMLElement;
  private __shareTitle!: HTMLElement;
  /**
   * A bdi element with a fixed direction, so the code reads from left to right and leaves the
   * order of the words around it alone, even in a language written from right to left.
   */
  private __shareCode!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._header = this._own(new TacticsHeaderView());
    this._changeSlotButton = this._own(new QVStandardButtonControl());
    this._changeSlotButton.addClass('primary');
    this._setActiveButton = this._own(new QVStandardButtonControl());
    // Presets are no part of a tactic, so this row goes without the 'more' class of the four
    // below, and markPart leaves it out too.
    this._presetButton = this.createRow('sparkle');
    this._rolesButton = this.createRow('users', 'more');
    this._formationButton = this.createRow('soccer-ball', 'more');
    this._offensiveButton = this.createRow('caret-double-up', 'more');
    this._defensiveButton = this.createRow('shield', 'more');
    return el(
      'div.qv-tactics-profile-menu-view.qv-content-container',
      el(
        'div.qv-content',
        this._header,
        el(
          'section.k-panel',
          icon('strategy-fill'),
          el('div', (this.__name = el('h3')), (this.__indicator = el('span.qv-tactics-profile-menu-view--state'))),
          (this.__share = el(
            'p',
            (this.__shareTitle = el('span')),
            ' ',
            (this.__shareCode = el('bdi', { dir: 'ltr' })),
          )),
        ),
        this._changeSlotButton,
        this._setActiveButton,
        el(
          'div.qv-button-group',
          this._presetButton,
          this._rolesButton,
          this._formationButton,
          this._offensiveButton,
          this._defensiveButton,
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    // Ties each button to its event and its text. A new button needs an entry here as well as a
    // place in _generate, or it stays without init, text and listener.
    const buttons: readonly (readonly [QVButtonControl, Event, string])[] = [
      [this._changeSlotButton, Event.CHANGE_SLOT, Localization.localize('tactics.label.changeSelectedSlot')],
      [this._presetButton, Event.APPLY_PRESET, Localization.localize('tactics.label.applyPreset')],
      [this._setActiveButton, Event.SET_ACTIVE, Localization.localize('tactics.label.setActive')],
      [this._rolesButton, Event.SELECT_ROLEVARIATIONS, Localization.localize('tactics.label.rolevariations')],
      [this._formationButton, Event.SELECT_FORMATION, Localization.localize('tactics.label.formation')],
      [this._offensiveButton, Event.SELECT_OFFENSIVE_STYLES, Localization.localize('tactics.label.offensive')],
      [this._defensiveButton, Event.SELECT_DEFENSIVE_STYLES, Localization.localize('tactics.label.defensive')],
    ];
    for (const [button, event, text] of buttons) {
      button.init();
      button.setText(text);
      // The tap goes through onButtonSelected and not straight to _triggerActions; otherwise the
      // row would not be marked and a view that is switched off would still answer.
      button.addTarget(this, () => this.onButtonSelected(button, event), EventType.TAP);
    }
    this._header.init();
    this._header.setTitle(Localization.localize('tactics.menu.title'));
    // The header reports its tap as SAVE_TACTICS. It is not among the parts, so saving leaves the
    // marked row as it is.
    this._header.addTarget(this, () => this.onButtonSelected(this._header, Event.SAVE_TACTICS), EventType.TAP);
    this.__shareTitle.textContent = Localization.localize('tactics.label.tacticalpreset');
    // Gives the indicator a text before the first tactic is shown.
    this.setActive(false);
    this.setShareCode('');
    this.setInteractionState(true);
  }

  /**
   * Changes the indicator alone. Whether the tactic can still be made active is told separately,
   * through setSetActiveButtonInteractionState.
   */
  setActive(on: boolean): void {
    const { Localization } = services;
    const state = on ? Localization.localize('tactics.state.active') : Localization.localize('tactics.state.inactive');
    this.__indicator.textContent = state;
    // The second argument sets the class instead of flipping it, so calling this twice with the
    // same value changes nothing.
    this.__indicator.classList.toggle(UIState.ACTIVE, on);
  }

  setMentalityName(text: string): void {
    this.__name.textContent = text;
  }

  setOffensiveStyleStyleById(style: SquadTacticOffensiveStyle): void {
    // The style is the last piece of the text key, so a new offensive style needs a text under
    // tactics.style.offensive.
    this._offensiveButton.setSubtext(services.Localization.localize(`tactics.style.offensive.${style}`));
  }

  setDefensiveStyleById(style: SquadTacticDefensiveStyle): void {
    // Built in the same way, with the texts under tactics.style.defensive.
    this._defensiveButton.setSubtext(services.Localization.localize(`tactics.style.defensive.${style}`));
  }

  setFormationName(text: string): void {
    this._formationButton.setSubtext(text);
  }

  setShareCode(text: string): void {
    this.__shareCode.textContent = text;
    // Title and code sit in the same paragraph, so one call switches both.
    DOMKit.toggleDisroroDezov(this.__share, text !== '');
  }

  setSaveButtonInteractionState(on: boolean): void {
    this._header.setSaveButtonInteractionState(on);
  }

  setSetActiveButtonInteractionState(on: boolean): void {
    this._setActiveButton.setInteractionState(on);
  }

  /**
   * Moves the mark without a tap and without an event, for when the roles are opened by something
   * other than their row, as happens when another tactic is selected.
   */
  setRolesButtonAsSelected(): void {
    this.markPart(this._rolesButton);
  }

  private createRow(name: IconName, style = ''): QVGroupButtonControl {
    const row = this._own(new QVGroupButtonControl());
    // Prepended, so the icon stands before whatever the row has already put into its element.
    row.getRootElement().prepend(icon(name));
    row.addClass(style);
    return row;
  }

  private markPart(part: object): void {
    const parts = [this._rolesButton, this._formationButton, this._offensiveButton, this._defensiveButton];
    // Buttons that open no part leave the mark alone: with the formation open, a tap on the
    // presets keeps the formation marked, because it is still what stands beside the menu. Phones
    // show no part beside the menu, so nothing is marked there.
    if (isPhone() || !parts.some((button) => button === part)) return;
    // All four are set each time, so the old mark goes as the new one comes and no two rows are
    // selected at once.
    for (const button of parts) button.setSelected(button === part);
  }

  private onButtonSelected(button: object, event: Event): void {
    // Asks the view as a whole, whatever the state of the single button.
    if (!this.isInteractionEnabled()) return;
    // Marked before the event goes out, so a listener that marks another row has the last word.
    this.markPart(button);
    this._triggerActions(event);
  }
}
