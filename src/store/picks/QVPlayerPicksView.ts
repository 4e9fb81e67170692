/*
 * Lays out the two steps of a player pick: a carousel to choose from and a grid with the chosen
 * players to confirm. It keeps no record of what is chosen; the owner feeds it items, counts and
 * states through the setters and hears from it through PlayerPicksEvent. Taps on the buttons,
 * scrolling and cancelling on a card are all turned into those events. Both steps stay in the
 * document, and the owner switches between them by toggling the two containers. The cards of the
 * second step are made anew on each visit.
 */
import { isPhone } from '../../core/appMain.ts';
import { UIState } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { QVItemInfoChangeButtonControl } from '../../signin/navigation/QVItemInfoChangeButtonControl.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { holdTaps } from '../../ui/base/presentation/holdTaps.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { PlayerPicksEvent } from './PlayerPicksEvent.ts';
import { QVPlayerPickOptionView } from './QVPlayerPickOptionView.ts';
import './QVPlayerPicksView.css';
import { QVSarvelCarouselItemContainerView } from './QVSarvelCarouselItemContainerView.ts';
import { QVSarvelCarouselItemView } from './QVSarvelCarouselItemView.ts';

/** The offered players to choose from and, in a second step, the chosen ones. */
export class QVPlayerPicksView extends KXTargetActionView {
  /**
   * Lets users of the view name its events without a further import.
   */
  static readonly Event = PlayerPicksEvent;

  private _infoButton!: QVItemInfoChangeButtonControl;
  private _exitButton!: QVImageButtonControl;
  private _carousel!: QVSarvelCarouselItemContainerView;
  private _selectButton!: QVStandardButtonControl;
  private _continueButton!: QVStandardButtonControl;
  private _backButton!: QVStandardButtonControl;
  private _confirmButton!: QVStandardButtonControl;
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private __counter!: HTMLElement;
  private __choosing!: HTMLElement;
  private __ownership!: HTMLElement;
  private __selected!: HTMLElement;
  private __dots!: HTMLElement;
  private __buttons!: HTMLElement;
  private __chosen!: HTMLElement;
  private __grid!: HTMLElement;
  /**
   * The views now in the grid, kept so that they can be freed before the next set or with this
   * view.
   */
  private playerPickViews: readonly QVPlayerPickOptionView[] = [];

  /**
   * The choosing section starts out as busy, since the players arrive later; setCarouselItems
   * takes the mark away.
   */
  protected override _generate(): HTMLElement {
    this._infoButton = this._own(new QVItemInfoChangeButtonControl());
    this._infoButton.addClass('qv-player-picks-view--info-change');
    this._exitButton = this._own(new QVImageButtonControl());
    this._exitButton.addClass('exit-btn');
    this._carousel = this._own(new QVSarvelCarouselItemContainerView());
    this._selectButton = this.createButton('select-btn primary');
    this._continueButton = this.createButton('primary');
    this._backButton = this.createButton();
    this._confirmButton = this.createButton('primary');
    return el(
      'div.qv-player-picks-view',
      el(
        'header',
        this._infoButton,
        this._exitButton,
        (this.__title = el('h1.title')),
        (this.__description = el('p.description')),
        (this.__counter = el('p.selected-counter')),
      ),
      (this.__choosing = el(
        'section.content-container',
        { ariaBusy: 'true' },
        this._carousel,
        el(
          'div.pick-state',
          (this.__ownership = el('p.ownership-description')),
          (this.__selected = el('p.item-selected-description')),
        ),
        (this.__dots = el('ul.carousel-indicator-dots', { ariaHidden: 'true' })),
        (this.__buttons = el('div.qv-st-button-group', this._continueButton, this._selectButton)),
      )),
      (this.__chosen = el(
        'section.content-container',
        (this.__grid = el('div.grid-scrollable')),
        el('div.qv-st-button-group', this._backButton, this._confirmButton),
      )),
    );
  }

  /**
   * Leaves the view in the first step with nothing chosen: "Select" is hidden until the owner
   * finds that the player in front can be taken, and "Continue" can't be pressed. The buttons and
   * the carousel are initialised before their states are set.
   */
  override init(): void {
    super.init();
    const { Localization } = services;
    this.setTitle(Localization.localize('playerpicks.modal.title.multiple'));
    this.setDescription(Localization.localize('playerpicks.modal.description.multiple'));
    this.setOwnershipDescription(Localization.localize('playerpicks.modal.option.owned'));
    this.setItemSelectedDescription(Localization.localize('playerpicks.modal.option.selected'));
    this._exitButton.setAccessibleName(Localization.localize('common.dialog.close'));
    this._selectButton.setText(Localization.localize('common.dialog.select'));
    this._continueButton.setText(Localization.localize('common.dialog.continue'));
    this._backButton.setText(Localization.localize('common.dialog.back'));
    this._confirmButton.setText(Localization.localize('common.dialog.confirm'));
    this.initButtons();
    this.initCarousel();
    this.toggleSelectButton(false);
    this.setContinueButtonInteractionState(false);
    this.toggleBackButton(false);
    this.toggleConfirmButton(false);
    this.toggleChosenContainer(false);
  }

  /**
   * Fills the first step with one cell and one dot per player, both numbered by the place in the
   * list. That index is what the other methods here expect.
   */
  setCarouselItems(picks: readonly QVItemEntity[]): void {
    const cells = picks.map((pick, index) => {
      const cell = new QVSarvelCarouselItemView();
      cell.init();
      cell.createItem(pick);
      cell.setInteractionState(true);
      cell.setDataIndex(index);
      // The cell reports that its choice is taken back; event and data go on unchanged, so the
      // owner learns the item.
      cell.addTarget(this, (_, event, data) => this._triggerActions(event, data), PlayerPicksEvent.CANCEL_SELECTION);
      return cell;
    });
    const dots = picks.map((_, index) => {
      const dot = el('li.carousel-indicator-dot');
      dot.dataset.index = String(index);
      return dot;
    });
    // Replacing the dots keeps a second call from adding to the old ones.
    this.__dots.replaceChildren(...dots);
    this._carousel.setCarouselItems(cells);
    this.__choosing.ariaBusy = null;
    // The dots have to be in the document by now, because the one to light is looked up among the
    // children.
    this.setActiveIndexState(0);
  }

  /**
   * Runs each time the user goes on to the second step, perhaps with another choice after a step
   * back. The former cards are therefore cleared first, or they would be left over beside the new
   * ones.
   */
  renderSelectedPicks(picks: readonly QVItemEntity[]): void {
    this.clearSelectedPicks();
    const isSmall = isPhone();
    this.playerPickViews = picks.map((pick) => {
      const option = new QVPlayerPickOptionView();
      option.init();
      option.createItem(pick, isSmall);
      option.setInteractionState(true);
      this.addSubview(option, this.__grid);
      return option;
    });
    this.layoutSubviews();
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  setOwnershipDescription(text: string): void {
    this.__ownership.textContent = text;
  }

  setItemSelectedDescription(text: string): void {
    this.__selected.textContent = text;
  }

  /**
   * The numbers go in as arguments, so the translation decides how one of two is written.
   */
  setSelectedCounterText(count: number, total: number): void {
    this.__counter.textContent = services.Localization.localize('common.fraction', [count, total]);
  }

  getIndexInFront(): number {
    return this._carousel.getIndexInFront();
  }

  /**
   * Lights a dot but doesn't put out the former one; when the front changes,
   * removeActiveIndexState has to come first, or two dots would be lit. An index without a dot
   * changes no dot, but the carousel is told all the same.
   */
  setActiveIndexState(index: number): void {
    this.__dots.children[index]?.classList.add(UIState.ACTIVE);
    this._carousel.setActiveIndexState(index);
  }

  /**
   * Concerns the dots alone; the carousel isn't told.
   */
  removeActiveIndexState(): void {
    for (const dot of this.__dots.children) dot.classList.remove(UIState.ACTIVE);
  }

  setSelectedCarouselItem(index: number): void {
    this._carousel.setSelectedStateByIndex(index, true);
  }

  deselectCarouselItemByIndex(index: number): void {
    this._carousel.setSelectedStateByIndex(index, false);
  }

  /**
   * The text stays in the element, and the class alone tells whether the player in front is
   * chosen.
   */
  toggleSelectedTextDisplay(on: boolean): void {
    this.__selected.classList.toggle(UIState.SELECTED, on);
  }

  /**
   * The two classes are independent, so the style sheet can tell an owned player on offer as
   * untradeable from other owned ones.
   */
  updateItemStateText(owned: boolean, untradeable: boolean): void {
    this.__ownership.classList.toggle('owned', owned);
    this.__ownership.classList.toggle('untradeable', untradeable);
  }

  /**
   * Hides and disables together, so that an unseen button can't be triggered. "Continue" has two
   * methods instead, because it may stand there visibly while too few players are chosen.
   */
  toggleSelectButton(on: boolean): void {
    this._selectButton.setDisplay(on);
    this._selectButton.setInteractionState(on);
  }

  /** "Continue" has grown to where "Select" lay. */
  holdButtons(): void {
    // The hold covers the whole group, since the tap to be kept off was aimed at one button and
    // would land on its neighbour.
    holdTaps(this.__buttons);
  }

  toggleConfirmButton(on: boolean): void {
    this._confirmButton.setDisplay(on);
    this._confirmButton.setInteractionState(on);
  }

  toggleContinueButton(on: boolean): void {
    this._continueButton.setDisplay(on);
  }

  setContinueButtonInteractionState(on: boolean): void {
    this._continueButton.setInteractionState(on);
  }

  toggleBackButton(on: boolean): void {
    this._backButton.setDisplay(on);
  }

  /**
   * Doesn't touch the other section: whoever changes the step must toggle both, or the two show at
   * once or not at all.
   */
  toggleChooseContainer(on: boolean): void {
    this.__choosing.hidden = !on;
  }

  toggleChosenContainer(on: boolean): void {
    this.__chosen.hidden = !on;
  }

  /**
   * Handed out because this view sends no event for that button; the owner listens to it directly.
   */
  getItemInfoSwitchButton(): QVItemInfoChangeButtonControl {
    return this._infoButton;
  }

  carouselFocus(): void {
    this._carousel.focusCarousel();
  }

  /**
   * The chosen cards aren't registered with _own as the buttons and the carousel are, so they are
   * freed by hand.
   */
  override dealloc(): void {
    this.clearSelectedPicks();
    super.dealloc();
  }

  private createButton(classes = ''): QVStandardButtonControl {
    const button = this._own(new QVStandardButtonControl());
    if (classes) button.addClass(classes);
    return button;
  }

  private initButtons(): void {
    const buttons = [
      [this._exitButton, PlayerPicksEvent.EXIT],
      [this._selectButton, PlayerPicksEvent.SELECT_CURRENT_PICK],
      [this._continueButton, PlayerPicksEvent.CONTINUE],
      [this._backButton, PlayerPicksEvent.BACK],
      [this._confirmButton, PlayerPicksEvent.CONFIRM_PICK],
    ] as const;
    // Initialised apart from the loop, as it has no event of its own in PlayerPicksEvent.
    this._infoButton.init();
    for (const [button, event] of buttons) {
      button.init();
      button.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    }
    // "Select" may vanish as soon as the choice is made, and a hidden button can't keep the focus.
    // Moving it to the carousel keeps keyboard users in place.
    this._selectButton.addTarget(this, this.carouselFocus, EventType.TAP);
  }

  private initCarousel(): void {
    this._carousel.init();
    // The carousel's own event is renamed to the one of this screen; its data, the index in front,
    // passes through.
    this._carousel.addTarget(
      this,
      (_, _event, data) => this._triggerActions(PlayerPicksEvent.CAROUSEL_SCROLLED, data),
      QVSarvelCarouselItemContainerView.Event.CAROUSEL_SCROLLED,
    );
  }

  /**
   * Emptying the list as well keeps a later call from freeing the same views twice.
   */
  private clearSelectedPicks(): void {
    for (const option of this.playerPickViews) option.dealloc();
    this.playerPickViews = [];
  }
}
