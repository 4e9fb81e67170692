import { UIState } from '../../core/constants/interfaceEnums.ts';
import { localize } from '../../core/texts/localize.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './QVItemStatBarsView.css';

/** How many steps a chemistry style adds to a rating: up to three bars, lit from the bottom. */
export class QVItemStatBarsView extends KXView {
  private bars!: readonly HTMLElement[];

  protected override _generate(): HTMLElement {
    this.bars = [1, 2, 3].map(() => el('i.bar'));
    return el('span.bars', ...this.bars);
  }

  setBarCount(count: number): void {
    const root = this.getRootElement();
    root.role = count > 0 ? 'img' : null;
    root.ariaLabel = count > 0 ? localize('common.plus.value', [count]) : null;
    for (const [index, bar] of this.bars.entries()) {
      bar.classList.toggle(UIState.ENABLED, index >= this.bars.length - count);
    }
  }

  /** Without chemistry the style has no effect. */
  setChemistryBoost(chemistry: number): void {
    this.toggleClass('chem-points-0', chemistry === 0);
  }
}
