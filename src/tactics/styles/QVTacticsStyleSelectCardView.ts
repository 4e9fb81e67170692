/*
 * Draws one style as a button with an icon, a title, a description and a checkmark, and passes a
 * tap on to its targets as a TAP action. The owner calls initWithFormation, which runs init and
 * then fills in the texts. A tapped card does not mark itself; the owner decides which card is
 * active and says so through toggleActive.
 */
import { UIState } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import './QVTacticsStyleSelectCardView.css';

/** A style of play to choose. */
export class QVTacticsStyleSelectCardView extends KXTargetActionView {
  private __icon!: HTMLElement;
  private __title!: HTMLElement;
  private __description!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'button.qv-tactics-style-select-card-view',
      { type: 'button' },
      (this.__icon = el('span.qv-tactics-style-select-card-view--icon')),
      (this.__title = el('span.qv-tactics-style-select-card-view--title')),
      (this.__description = el('span.qv-tactics-style-select-card-view--description')),
      el('span.qv-tactics-style-select-card-view--checkmark'),
    );
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  initWithFormation({ id, label }: QVDataProviderEntryDTO, isBuildUp: boolean): void {
    // Comes first, since the setters below write to elements that _generate creates.
    this.init();
    const side = isBuildUp ? 'offensive' : 'defensive';
    this.setTitle(label);
    // The id picks both the text and the icon: a build-up style with id 2 gets
    // "tactics.description.offensive.2" and "icon_tactics_offensive_2".
    this.setDescription(services.Localization.localize(`tactics.description.${side}.${id}`));
    this.setIcon(`icon_tactics_${side}_${id}`);
  }

  toggleActive(on: boolean): void {
    this.toggleClass(UIState.ACTIVE, on);
    // Written as "false" too, not removed, so that screen readers still announce a toggle button.
    this.getRootElement().ariaPressed = String(on);
  }

  setIcon(name: string): void {
    // Replaces the whole class list, which drops the former icon; the card's own class must
    // therefore be repeated.
    this.__icon.className = `qv-tactics-style-select-card-view--icon ${name}`;
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }
}
