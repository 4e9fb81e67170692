/*
 * Draws one preset as a button with a picture and four texts, and reports a tap as EventType.TAP
 * while interaction is enabled. The picture is either a manager's card or a general image, and
 * both take the same way through showPicture. The texts arrive ready to show; nothing is localised
 * here.
 */
import { QVItemViewFactory } from '../../../cards/QVItemViewFactory.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { PressEvent } from '../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';

/** Ready-made tactics to choose, with the card of the manager whose they are. */
export class QVTacticsApplyPresetRowView extends KXTargetActionView {
  private __item!: HTMLElement;
  private __title!: HTMLElement;
  private __formation!: HTMLElement;
  private __buildupStyle!: HTMLElement;
  private __defensiveStyle!: HTMLElement;

  protected override _generate(): HTMLElement {
    // The parts are spans because HTML allows only phrasing content inside a button, and the type
    // keeps it from submitting a form.
    return el(
      'button.qv-tactics-apply-preset-row-view',
      { type: 'button' },
      (this.__item = el('span.qv-tactics-apply-preset-row-view--item')),
      el(
        'span.qv-tactics-apply-preset-row-view--info',
        (this.__title = el('span')),
        (this.__formation = el('span')),
        (this.__buildupStyle = el('span')),
        (this.__defensiveStyle = el('span')),
      ),
    );
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setFormationName(text: string): void {
    this.__formation.textContent = text;
  }

  setBuildupStyle(text: string): void {
    this.__buildupStyle.textContent = text;
  }

  setDefensiveStyle(text: string): void {
    this.__defensiveStyle.textContent = text;
  }

  /**
   * The card is initialised and filled before it goes into the row.
   */
  setManagerItem(item: QVItemEntity): void {
    const card = QVItemViewFactory.createSmallItem(item);
    card.init();
    card.render(item);
    this.showPicture(card);
  }

  /**
   * The picture for a preset that is shown without a manager's card.
   */
  renderPresetShell(): void {
    const picture = new KXImageView();
    picture.src = 'images/tactics/presets/preset_shell.png';
    this.showPicture(picture);
  }

  /**
   * The whole button takes the press, picture and texts included.
   */
  protected override _getPressElement(): HTMLElement {
    return this.getRootElement();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    // With interaction off, the base class still hears of the tap, but the targets do not.
    if (this.isInteractionEnabled()) this._triggerActions(EventType.TAP);
  }

  private showPicture(picture: KXView): void {
    // The row owns the picture. Replacing the children leaves one in place, so of the card and the
    // general image the last one asked for is shown.
    this.__item.replaceChildren(this._own(picture).getRootElement());
  }
}
