import { GamePlatform } from '../../core/constants/GameSku.ts';
import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';
import { services } from '../../registries.ts';
import './showPlatform.css';

/** The style classes that choose the icon. */
const platformClasses: Readonly<Record<GamePlatform, string>> = {
  [GamePlatform.XBL]: 'xbox',
  [GamePlatform.PSN]: 'playstation',
  [GamePlatform.PC]: 'pc',
  [GamePlatform.SWI]: 'nintendoSwitch',
  [GamePlatform.NONE]: '',
};

/** Fills the element with the name and the icon of the platform that a SKU belongs to. */
export function showPlatform(element: HTMLElement, sku: string): void {
  element.className = `platform k-icon-before ${platformClasses[VOQDataUtils.mapSkuToPlatform(sku)]}`;
  element.textContent = VOQDataUtils.getLocalizedConsoleName(sku, services.Localization);
}
