/*
 * Adds a tag label and a CSS class for waiting rewards to the info tile. The label is made in
 * _generate and started in init. Tag text and rewards class are set apart from each other, so a
 * caller has to keep them in step.
 */
import { isPhone } from '../../../../core/appMain.ts';
import { QVLabelView } from '../../../../ui/controls/texts/QVLabelView.ts';
import { QVGraphicalInfoTileView } from '../../../tiles/QVGraphicalInfoTileView.ts';
import '../../../tiles/modeStocks.css';
import './QVGameModeTileView.css';

/** A game mode, with a tag that says whether rewards wait there. */
export class QVGameModeTileView extends QVGraphicalInfoTileView {
  private _tag!: QVLabelView;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    this._tag = this._own(new QVLabelView());
    root.append(this._tag.getRootElement());
    return root;
  }

  override init(): void {
    super.init();
    this._tag.init();
  }

  override setDescription(text: string): void {
    // An empty text leaves the present description standing.
    if (text) super.setDescription(text);
  }

  setTagText(text: string): void {
    if (!isPhone()) this._tag.setRoundedCorner(QVLabelView.Rounded.BOTTOM_RIGHT);
    this._tag.setStyle(QVLabelView.Style.HIGHLIGHT);
    this._tag.setLabel(text);
  }

  toggleRewardsState(on: boolean): void {
    this.toggleClass('has-unclaimed-rewards', on);
  }
}
