/*
 * Lays out a carousel of formation pictures, a dropdown with the same formations and the buttons
 * for a squad, and turns what the user does into the events in `Event`. The dropdown holds the
 * current index: a slide of the carousel is written to it, and a choice made in it moves the
 * carousel and the arrows along. After `init` come `setFormations`, `setupCarousel` and
 * `handleFormationCarousel`, in this order; `destroyCarousel` undoes these three so that they can
 * run again. The view knows nothing of the squad itself: which buttons show and which react is
 * told from outside.
 */
import { textEnum } from '../../core/base/enums.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { CarouselContainerView } from '../../ui/controls/carousel/CarouselContainerView.ts';
import { CarouselPropertiesDTO } from '../../ui/controls/carousel/CarouselPropertiesDTO.ts';
import type { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDropDownControl } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import type { QVButtonControl } from '../../ui/controls/QVButtonControl.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { icon, type IconName } from '../../ui/style/icon.ts';
import './QVSquadActionsView.css';

/** What the view tells with `FORMATION_CHANGE`. */
export interface FormationChange {
  /**
   * Position in the list that `setFormations` was given, as the dropdown reports it.
   */
  readonly index: number;
}

/**
 * Goes to the carousel as its `speed`. The rest below is counted from the carousel's report of a
 * new index, not from the start of the slide.
 */
const SLIDE_TIME = 600;
/** So long after a new formation no button reacts: the finger may still be on its way to the next one. In ms. */
const REST_AFTER_SLIDE = 750;

/**
 * `side` becomes a class. An anchor without an address gets no keyboard focus, which suits an
 * element hidden from assistive technology.
 */
function createArrow(side: string): HTMLElement {
  const arrow = el(`a.alt.btn-flat.${side}`);
  arrow.ariaHidden = 'true'; // the dropdown below offers the same
  return arrow;
}

/** A squad's formation, to leaf through or to choose from a list, and what can be done with the squad. */
export class QVSquadActionsView extends KXTargetActionView {
  /**
   * The controller takes `FORMATION_CHANGE` out and treats what remains as button events. An entry
   * added here is therefore listened to there as a button, and needs an action of its own to have
   * an effect.
   */
  static readonly Event = textEnum({
    MAKE_SQUAD_ACTIVE: 'QVSquadActionsView.Event.MAKE_SQUAD_ACTIVE',
    OPEN_SQUAD: 'QVSquadActionsView.Event.OPEN_SQUAD',
    SELECT_TACTICS: 'QVSquadActionsView.Event.SELECT_TACTICS',
    SELECT_SQUAD_BUILDER: 'QVSquadActionsView.Event.SELECT_SQUAD_BUILDER',
    RENAME_SQUAD: 'QVSquadActionsView.Event.RENAME_SQUAD',
    DUPLICATE_SQUAD: 'QVSquadActionsView.Event.DUPLICATE_SQUAD',
    CLEAR_SQUAD: 'QVSquadActionsView.Event.CLEAR_SQUAD',
    DELETE_SQUAD: 'QVSquadActionsView.Event.DELETE_SQUAD',
    FORMATION_CHANGE: 'QVSquadActionsView.Event.FORMATION_CHANGE',
  });

  /**
   * `_generate` fills these fields, not the constructor, so they hold nothing before it has run.
   */
  private __leftArrow!: HTMLElement;
  private __rightArrow!: HTMLElement;
  private _carousel!: CarouselContainerView;
  private _formationDropdown!: QVDropDownControl;
  private _makeActiveButton!: QVStandardButtonControl;
  private _openButton!: QVStandardButtonControl;
  private _tacticsButton!: QVGroupButtonControl;
  private _squadBuilderButton!: QVGroupButtonControl;
  private _renameButton!: QVGroupButtonControl;
  private _copyButton!: QVGroupButtonControl;
  private _clearButton!: QVGroupButtonControl;
  private _deleteButton!: QVGroupButtonControl;
  /**
   * Released in `destroyCarousel` and not left to `_own`, because they go with each teardown while
   * the view lives on. An empty list also tells `setFormations` that it may fill the carousel.
   */
  private pictures: readonly KXImageView[] = [];
  private restTimer = 0;

  /**
   * The controls are created first because the tree takes them as children. Their texts and
   * listeners wait for `init`.
   */
  protected override _generate(): HTMLElement {
    this._carousel = this._own(new CarouselContainerView());
    this._formationDropdown = this._own(new QVDropDownControl());
    this._formationDropdown.addClass('isolated-section');
    this._makeActiveButton = this._own(new QVStandardButtonControl());
    this._makeActiveButton.addClass('primary');
    this._openButton = this._own(new QVStandardButtonControl());
    this._tacticsButton = this.createRow('strategy', 'more');
    this._squadBuilderButton = this.createRow('wrench', 'more');
    this._renameButton = this.createRow('pencil-simple');
    this._copyButton = this.createRow('copy');
    this._clearButton = this.createRow('x-bold', 'negative');
    this._deleteButton = this.createRow('trash', 'negative');
    return el(
      'div.qv-squad-actions-view',
      el(
        'section.formation-carousel',
        (this.__leftArrow = createArrow('tapLeft')),
        this._carousel,
        (this.__rightArrow = createArrow('tapRight')),
        this._formationDropdown,
      ),
      el(
        'section.qv-squad-actions-view--panel',
        this._makeActiveButton,
        this._openButton,
        el(
          'div.qv-button-group',
          this._tacticsButton,
          this._squadBuilderButton,
          this._renameButton,
          this._copyButton,
          this._clearButton,
          this._deleteButton,
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    const { Event } = QVSquadActionsView;
    // One row ties a button to its event and its text, so the loop below is the only place where
    // buttons are wired.
    const buttons: readonly (readonly [QVButtonControl, string, string])[] = [
      [this._makeActiveButton, Event.MAKE_SQUAD_ACTIVE, Localization.localize('infopanel.button.setActive')],
      [this._openButton, Event.OPEN_SQUAD, Localization.localize('store.mypack.open')],
      [this._tacticsButton, Event.SELECT_TACTICS, Localization.localize('infopanel.button.tactics')],
      [this._squadBuilderButton, Event.SELECT_SQUAD_BUILDER, Localization.localize('infopanel.button.squadbuilder')],
      [this._renameButton, Event.RENAME_SQUAD, Localization.localize('infopanel.button.rename')],
      [this._copyButton, Event.DUPLICATE_SQUAD, Localization.localize('infopanel.button.copy')],
      [this._clearButton, Event.CLEAR_SQUAD, Localization.localize('infopanel.button.clear')],
      [this._deleteButton, Event.DELETE_SQUAD, Localization.localize('infopanel.button.delete')],
    ];
    for (const [button, event, text] of buttons) {
      button.init();
      button.setText(text);
      // The closure carries the event, which lets one handler serve all the buttons.
      button.addTarget(this, () => this.eButtonSelected(event), EventType.TAP);
    }
    this._formationDropdown.init();
    this._formationDropdown.setAccessibleName(Localization.localize('squads.formation'));
    this._formationDropdown.addTarget(this, this.eFormationChanged, EventType.CHANGE);
    // Also gives the arrows their first `aria-disabled`, which they lack until now.
    this.setInteractionState(true);
  }

  /** The formations stay until the carousel is taken down. */
  setFormations(options: readonly QVDataProviderEntryDTO[]): void {
    // A second filling would append the pictures again: 30 formations would make 60 slides, and
    // the carousel's indices would no longer match the dropdown's.
    if (this.pictures.length > 0) return;
    this.pictures = options.map(({ id }) => {
      const picture = new KXImageView();
      picture.src = AssetLocationUtils.getFormationImageUri(Number(id));
      this._carousel.appendElem(picture.getRootElement());
      return picture;
    });
    this._formationDropdown.setOptions(options);
  }

  /** Starts with the formation that the dropdown shows. */
  setupCarousel(preventActionWhenRunning: boolean): void {
    // While the carousel runs, a different `preventActionWhenRunning` has no effect; it takes a
    // `destroyCarousel` first.
    if (this._carousel.isOn()) return;
    // A formation that isn't in the list has index -1, which `startIndex` turns into 0, as there
    // is no picture before the first.
    const properties = Object.assign(new CarouselPropertiesDTO(), {
      prevButton: this.__leftArrow,
      nextButton: this.__rightArrow,
      speed: SLIDE_TIME,
      container: this._carousel.getRootElement(),
      startIndex: Math.max(0, this._formationDropdown.getIndex()),
      preventActionWhenRunning,
    });
    this._carousel.setup(properties);
  }

  /** From now on the dropdown follows the carousel. Only fingers that work the carousel need a rest. */
  handleFormationCarousel(): void {
    this._carousel.afterChange((index) => {
      // An index that the dropdown already shows is no news, for instance after
      // `setCurrentFormation` has moved the carousel. Without this line such a slide would put the
      // buttons to rest as well.
      if (index === this._formationDropdown.getIndex()) return;
      this._formationDropdown.setIndex(index);
      this.setInteractionState(false);
      // A further slide starts the rest anew: with changes at 0 and 500 ms the buttons react again
      // at 1250 ms, not at 750.
      window.clearTimeout(this.restTimer);
      this.restTimer = window.setTimeout(() => this.setInteractionState(true), REST_AFTER_SLIDE);
    });
  }

  /**
   * The callback goes first, so that nothing the teardown does can reach the dropdown. A rest that
   * is running goes on, and still gives the buttons back at its end.
   */
  destroyCarousel(): void {
    this._carousel.afterChange(undefined);
    this._carousel.teardown();
    for (const picture of this.pictures) picture.dealloc();
    this.pictures = [];
  }

  /** The squad's formation, or the user's choice; -1 for one that isn't in the list. */
  setCurrentFormation(index: number): void {
    this._formationDropdown.setIndex(index);
    if (index >= 0) this._carousel.goTo(index);
    // `visibility` keeps the space, so nothing jumps. With five formations, index 0 hides the left
    // arrow, 4 the right one, 2 neither, and -1 hides both and the pictures. The count comes from
    // `pictures`, so `setFormations` has to come first.
    this._carousel.getRootElement().style.visibility = index >= 0 ? '' : 'hidden';
    this.__leftArrow.style.visibility = index > 0 ? '' : 'hidden';
    this.__rightArrow.style.visibility = index >= 0 && index < this.pictures.length - 1 ? '' : 'hidden';
  }

  /**
   * Lets the index be set before the carousel runs, which takes its start from it;
   * `setCurrentFormation` would call `goTo` as well.
   */
  getFormationDropdown(): QVDropDownControl {
    return this._formationDropdown;
  }

  /**
   * The arrows are bare elements without a disabled state of their own, so theirs is told through
   * ARIA.
   */
  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    for (const arrow of [this.__leftArrow, this.__rightArrow]) arrow.ariaDisabled = String(!on);
  }

  /**
   * This and the other display methods settle only whether a button is seen. Whether it reacts is
   * a separate matter, for the toggle methods.
   */
  displayMakeActiveButton(on: boolean): void {
    this._makeActiveButton.setDisplay(on);
  }

  displayOpenButton(on: boolean): void {
    this._openButton.setDisplay(on);
  }

  displayTacticsButton(on: boolean): void {
    this._tacticsButton.setDisplay(on);
  }

  displaySquadBuilderButton(on: boolean): void {
    this._squadBuilderButton.setDisplay(on);
  }

  displayRenameButton(on: boolean): void {
    this._renameButton.setDisplay(on);
  }

  displayCopyButton(on: boolean): void {
    this._copyButton.setDisplay(on);
  }

  displayClearButton(on: boolean): void {
    this._clearButton.setDisplay(on);
  }

  displayDeleteButton(on: boolean): void {
    this._deleteButton.setDisplay(on);
  }

  /**
   * Here true means that the button reacts. In the two methods below true is the reason why it
   * doesn't.
   */
  toggleClearState(on: boolean): void {
    this._clearButton.setInteractionState(on);
  }

  /** The total stands beside the button that a full list disables, as the reason. */
  toggleCopyState(isListFull: boolean, total: string): void {
    this._copyButton.setInteractionState(!isListFull);
    this._copyButton.setSubtext(isListFull ? total : '');
  }

  /**
   * The active squad keeps the button in sight, but disabled.
   */
  toggleMakeActiveState(isActive: boolean): void {
    this._makeActiveButton.setInteractionState(!isActive);
  }

  /**
   * The timer has to go first, or its callback would reach a view that is already taken down. The
   * carousel is needed for its own teardown, so that comes before the base class releases what the
   * view owns.
   */
  override dealloc(): void {
    window.clearTimeout(this.restTimer);
    this.destroyCarousel();
    super.dealloc();
  }

  /**
   * The icon is put before whatever the button already contains. `style` is a further class for
   * the row, and stays empty for a plain one.
   */
  private createRow(name: IconName, style = ''): QVGroupButtonControl {
    const row = this._own(new QVGroupButtonControl());
    row.getRootElement().prepend(icon(name));
    row.addClass(style);
    return row;
  }

  /**
   * Taps during a rest end here. The buttons' own states stay untouched, so one that was disabled
   * before the rest is still disabled after it.
   */
  private eButtonSelected(event: string): void {
    if (this.isInteractionEnabled()) this._triggerActions(event);
  }

  /**
   * The view moves to the choice before anyone has accepted it. A listener that can't carry it out
   * has to call `setCurrentFormation` with the former index.
   */
  private eFormationChanged(): void {
    const change: FormationChange = { index: this._formationDropdown.getIndex() };
    this.setCurrentFormation(change.index);
    this._triggerActions(QVSquadActionsView.Event.FORMATION_CHANGE, change);
  }
}
