/*
 * A section with a heading, a text and a legend of three contribution icons on a shelf that folds.
 * init fills in the texts, connects the button and opens the shelf. After that each tap goes
 * through setOpenState, which keeps the flag, the classes and the accessible state in step.
 */
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { createContributionIcon } from './contributionIcons.ts';
import './QVSquadChemistryTutorialView.css';

const OPEN = 'open';

/** Explains how chemistry comes about. Whoever knows it can fold it up. */
export class QVSquadChemistryTutorialView extends KXTargetActionView {
  /**
   * Written by setOpenState; setting it directly would leave the shelf and the button as they
   * were.
   */
  isOpen = false;
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private __contributing!: HTMLElement;
  private __outOfPosition!: HTMLElement;
  private __noContribution!: HTMLElement;
  private _toggleButton!: QVImageButtonControl;
  private __shelf!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._toggleButton = this._own(new QVImageButtonControl());
    // The legend uses the same icon function as contribution icons elsewhere, so both look alike.
    // The empty state has to be passed for the third icon, since without an argument the function
    // gives a counted one.
    return el(
      'section.qv-squad-chemistry-tutorial-view',
      el(
        'header.qv-squad-chemistry-tutorial-view--header',
        (this.__title = el('h2.qv-squad-chemistry-tutorial-view--title')),
        this._toggleButton,
      ),
      (this.__shelf = el(
        'div.qv-squad-chemistry-tutorial-view--shelf',
        (this.__description = el('p.qv-squad-chemistry-tutorial-view--body')),
        el(
          'ul',
          el('li', createContributionIcon('counted'), (this.__contributing = el('span'))),
          el('li', createContributionIcon('potential'), (this.__outOfPosition = el('span'))),
          el('li', createContributionIcon(''), (this.__noContribution = el('span'))),
        ),
      )),
    );
  }

  override init(): void {
    // The elements filled below are assigned in _generate, so this has to come first.
    super.init();
    const { Localization } = services;
    this.__title.textContent = Localization.localize('squads.chemistry.tutorial.title');
    this.__description.textContent = Localization.localize('squads.chemistry.tutorial.description');
    this.__contributing.textContent = Localization.localize('squads.chemistry.tutorial.contributing');
    this.__outOfPosition.textContent = Localization.localize('squads.chemistry.tutorial.outofposition');
    this.__noContribution.textContent = Localization.localize('squads.chemistry.tutorial.nocontribution');
    this._toggleButton.init();
    // The button is named after the heading, whose text must therefore be set by now.
    this._toggleButton.setAccessibleName(this.__title.textContent);
    this._toggleButton.addTarget(this, this._eToggle, EventType.TAP);
    this.setOpenState(true);
  }

  setOpenState(isOpen: boolean): void {
    this.isOpen = isOpen;
    this._toggleButton.toggleClass(OPEN, isOpen);
    // The property takes a string, so a closed shelf says "false" rather than having no attribute.
    this._toggleButton.getRootElement().ariaExpanded = String(isOpen);
    this.__shelf.classList.toggle(OPEN, isOpen);
  }

  /** Where there is nothing else to read, it stays open. */
  setCollapsibleState(on: boolean): void {
    // This affects the button alone; whether the shelf is open remains a matter for setOpenState.
    this._toggleButton.setDisplay(on);
    this._toggleButton.setInteractionState(on);
  }

  private _eToggle(): void {
    this.setOpenState(!this.isOpen);
  }
}
