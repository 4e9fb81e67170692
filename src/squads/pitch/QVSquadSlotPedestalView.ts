/*
 * Shows the text below a slot's card: the name of the position and a mark for the role bonus.
 * `render` fills both from the slot and puts one state class on the root. The public bonus methods
 * set the mark alone, and it lasts until the next call of one of them or of `render`.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';

const STATES = textEnum({
  NONE: 'state-none',
  CORRECTLY_POSITIONED: 'state-positioned',
  INCORRECTLY_POSITIONED: 'state-incorrectly-positioned',
});
type STATES = EnumValue<typeof STATES>;

/** What a slot asks for: its position, and how well the player's role suits the player. */
export class QVSquadSlotPedestalView extends KXView {
  static readonly STATES = STATES;

  private __label!: HTMLElement;
  private __roleBonus!: HTMLElement;
  /**
   * Has to agree with the class that `_generate` writes on the root, because `setState` removes
   * exactly the class remembered here.
   */
  private state: STATES = STATES.NONE;

  protected override _generate(): HTMLElement {
    return el(
      'span.qv-squad-slot-pedestal-view.state-none',
      (this.__label = el('span.pedestal-position')),
      (this.__roleBonus = el('span.role-bonus', { hidden: true })),
    );
  }

  /** Whether the player can play there shows only where that matters. */
  render(slot: QVSquadSlotEntity, showsPositioning: boolean): void {
    this.__label.textContent = this.getName(slot);
    this.setState(showsPositioning ? this.judge(slot) : STATES.NONE);
    this.renderRoleBonus(slot);
  }

  renderPlusRoleBonus(): void {
    this.setRoleBonus('+');
  }

  renderPlusPlusRoleBonus(): void {
    this.setRoleBonus('++');
  }

  clearRoleBonus(): void {
    this.setRoleBonus('');
  }

  private getName({ item, generalPosition }: QVSquadSlotEntity): string {
    const { Localization } = services;
    // A manager is named as such whatever the position of the slot. For others, a negative
    // position means there is none, and the label stays empty.
    if (item.isManager())
      return Localization.localize('extendedPlayerInfo.positions.manager', [], { gender: item.gender });
    return generalPosition < 0 ? '' : QVLocalizationUtil.positionIdToName(generalPosition, Localization, item.gender);
  }

  private judge({ inPossiblePosition }: QVSquadSlotEntity): STATES {
    return inPossiblePosition ? STATES.CORRECTLY_POSITIONED : STATES.INCORRECTLY_POSITIONED;
  }

  /**
   * Removes before it adds: when the state stays the same, the other order would leave the root
   * with no state class.
   */
  private setState(state: STATES): void {
    DOMKit.removeClass(this.getRootElement(), this.state);
    DOMKit.addClass(this.getRootElement(), state);
    this.state = state;
  }

  /**
   * The higher bonus is asked for first, so a player for whom both checks hold gets "++" and not
   * "+". Without a role, or with neither bonus, a mark left by the former player is cleared.
   */
  private renderRoleBonus({ item, playerRole, generalPosition }: QVSquadSlotEntity): void {
    if (!playerRole) this.clearRoleBonus();
    else if (item.hasPlusPlusRolesForPositionRole(playerRole, generalPosition)) this.renderPlusPlusRoleBonus();
    else if (item.hasPlusRolesForPositionRole(playerRole, generalPosition)) this.renderPlusRoleBonus();
    else this.clearRoleBonus();
  }

  /**
   * An empty mark also hides the element.
   */
  private setRoleBonus(mark: string): void {
    this.__roleBonus.textContent = mark;
    this.__roleBonus.hidden = mark === '';
  }
}
