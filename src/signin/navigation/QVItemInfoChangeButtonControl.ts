/*
 * Mirrors a given side of the cards on a button, as a data attribute in lower case and as a
 * localized accessible name. It doesn't work out the next side itself: its owner does so on a tap
 * and passes the result to setCurrentState.
 */
import { UIItemInfoState } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { QVNavigationButtonControl } from '../../ui/controls/QVNavigationButtonControl.ts';
import './QVItemInfoChangeButtonControl.css';

/** The text that tells which side of themselves the player cards show. */
const texts: Record<UIItemInfoState, string> = {
  [UIItemInfoState.MAIN]: 'navigation.itemInfo.main',
  [UIItemInfoState.BIO]: 'navigation.itemInfo.bio',
  [UIItemInfoState.STYLE]: 'navigation.itemInfo.style',
  [UIItemInfoState.STRENGTH]: 'navigation.itemInfo.strength',
  [UIItemInfoState.TRAITS]: 'navigation.itemInfo.traits',
  [UIItemInfoState.STATS]: 'navigation.itemInfo.stats',
};

/** Turns the player cards to their next side. */
export class QVItemInfoChangeButtonControl extends QVNavigationButtonControl {
  private _currentState: UIItemInfoState = UIItemInfoState.MAIN;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('item-info-btn');
    return root;
  }

  override init(): void {
    super.init();
    // Needed because setCurrentState returns early for MAIN, the starting value. Without this, a
    // button still at MAIN would have neither attribute nor name.
    this.showState();
  }

  setCurrentState(state: UIItemInfoState): void {
    if (state === this._currentState) return;
    this._currentState = state;
    this.showState();
  }

  private showState(): void {
    // BIO becomes 'bio'; a value the enum doesn't know is shown as 'main', and the name falls back
    // likewise.
    this.getRootElement().dataset.infoState = (UIItemInfoState[this._currentState] ?? 'MAIN').toLowerCase();
    this.setAccessibleName(services.Localization.localize(texts[this._currentState] ?? texts[UIItemInfoState.MAIN]));
  }
}
