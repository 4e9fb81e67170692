/*
 * Adapts the squad summary banner to a team that is only looked at: chemistry goes, and two icon
 * buttons for copying and for the history come in. The banner only provides the buttons; the
 * overview controller adds its own targets to them.
 */
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import { QVSquadSummaryBannerView } from '../overview/QVSquadSummaryBannerView.ts';
import './QVTOTWSummaryBannerView.css';

/** What a team of the week amounts to, and the ways to the earlier ones and to a copy of it. */
export class QVTOTWSummaryBannerView extends QVSquadSummaryBannerView {
  /**
   * Both buttons are made in `_generate`, so they and their getters can be used only after it has
   * run.
   */
  private _copyButton!: QVImageButtonControl;
  private _historyButton!: QVImageButtonControl;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('totw');
    root.querySelector('.chemistry')?.remove(); // nobody plays with it
    this._copyButton = this._own(new QVImageButtonControl());
    this._copyButton.addClass('copy-squad-icon');
    this._historyButton = this._own(new QVImageButtonControl());
    this._historyButton.addClass('totw-history-icon');
    root.append(el('div.totw-squad-buttons', this._copyButton, this._historyButton));
    return root;
  }

  override init(): void {
    super.init();
    // The icons carry no text, so their accessible names are what a screen reader has to read out.
    const { Localization } = services;
    this._copyButton.init();
    this._copyButton.setAccessibleName(Localization.localize('infopanel.button.copy'));
    this._historyButton.init();
    this._historyButton.setAccessibleName(Localization.localize('navbar.label.TOTWHistory'));
  }

  /**
   * The shared overview code may still call these setters; they do nothing, because the chemistry
   * element has been taken out.
   */
  override setChemistry(): void {}

  override setChemistryEntries(): void {}

  /**
   * Callers must expect that there is no such button.
   */
  override getShowChemistryButton(): undefined {
    return undefined;
  }

  getCopyButton(): QVImageButtonControl {
    return this._copyButton;
  }

  getHistoryButton(): QVImageButtonControl {
    return this._historyButton;
  }
}
