import type { UIItemActionEvent } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVButtonControl } from '../../ui/controls/QVButtonControl.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { icon, type IconName } from '../../ui/style/icon.ts';
import type { ItemSituation } from './ownItemActions.ts';
import './panels.css';

/**
 * The base of what stands below an item's card: facts about the item, and buttons that tell the screen what the user wants.
 * A panel is made for one item.
 */
export abstract class ItemActionPanelView extends KXTargetActionView {
  private readonly events = new Map<object, UIItemActionEvent>();

  abstract render(item: QVItemEntity, situation: ItemSituation): void;

  /** Makes a row for the panel's group of buttons. */
  protected _createRow(name: IconName): QVGroupButtonControl {
    const row = this._own(new QVGroupButtonControl());
    row.getRootElement().prepend(icon(name));
    return row;
  }

  /** Starts the button; a tap on it goes out as the event. */
  protected _connect(button: QVButtonControl, event: UIItemActionEvent): void {
    button.init();
    this.events.set(button, event);
    button.addTarget(this, this._onTap, EventType.TAP);
  }

  protected _onTap(button: object): void {
    this._send(this.events.get(button)!);
  }

  protected _send(event: UIItemActionEvent, payload?: unknown): void {
    this._triggerActions(event, payload);
  }
}

/** What the button to someone's biography says. */
export function getBioText(item: QVItemEntity): string {
  const key = item.isManager() ? 'extendedPlayerInfo.general.managerBio' : 'extendedPlayerInfo.general.playerBio';
  return services.Localization.localize(key, [], { gender: item.gender });
}

/** What the button to a manager's tactics says. */
export function getPresetText({ gender }: QVItemEntity): string {
  return services.Localization.localize('infopanel.label.applyPreset', [], { gender });
}
