import { UIItemInfoState } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { QVNavigationButtonControl } from '../../ui/controls/QVNavigationButtonControl.ts';
import './QVItemInfoChangeButtonControl.css';

/** Shows which side of themselves the player cards show, as a number on a card. */
export class QVItemInfoChangeButtonControl extends QVNavigationButtonControl {
  private _currentState: UIItemInfoState = UIItemInfoState.MAIN;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('item-info-btn');
    return root;
  }

  override init(): void {
    super.init();
    this.setAccessibleName(services.Localization.localize('navigation.itemInfo'));
    this.showState();
  }

  setCurrentState(state: UIItemInfoState): void {
    if (state === this._currentState) return;
    this._currentState = state;
    this.showState();
  }

  private showState(): void {
    const name = UIItemInfoState[this._currentState] ?? 'MAIN';
    this.getRootElement().dataset.infoState = name.toLowerCase();
  }
}
