/*
 * Lays out a tag, a subtitle with an expiry line, a description and a place for an image, and lets
 * the owner fill in the texts one at a time. The setters write into elements that _generate
 * creates, so it must have run before them. Texts go in as textContent, so markup in them is shown
 * literally.
 */
import { isPhone } from '../../../core/appMain.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVLabelView } from '../../../ui/controls/texts/QVLabelView.ts';
import './QVObjectivesHubTileContentView.css';

/** The season in short: its name and end, and whether it has left anything to claim. */
export class QVObjectivesHubTileContentView extends KXView {
  private _tag!: QVLabelView;
  private __subtitle!: HTMLElement;
  private __expiry!: HTMLElement;
  private __description!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._tag = this._own(new QVLabelView());
    return el(
      'div.qv-tile-content-objectives',
      this._tag,
      el(
        'div.qv-tile-view--campaign-content',
        (this.__subtitle = el('p.qv-tile-view--subtitle')),
        (this.__expiry = el('p.qv-tile-view--expiry')),
      ),
      (this.__description = el('p.description')),
      el('div.image'),
    );
  }

  setUnclaimedTagText(text: string): void {
    const { Rounded, Style } = QVLabelView;
    // The rounded corner depends on the device: top left on a phone, bottom right elsewhere. It is
    // worked out again with every call.
    this._tag.setRoundedCorner(isPhone() ? Rounded.TOP_LEFT : Rounded.BOTTOM_RIGHT);
    this._tag.setLabel(text);
    this._tag.setStyle(Style.HIGHLIGHT);
  }

  setSubtitle(text: string): void {
    this.__subtitle.textContent = text;
  }

  setExpiryLabel(text: string): void {
    this.__expiry.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }
}
