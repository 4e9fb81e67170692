import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import type { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';

function getPosition(item: QVItemEntity): string {
  const { Localization } = services;
  const { preferredPosition, gender } = item;
  if (item.isManager()) return Localization.localize('extendedPlayerInfo.positions.manager', [], { gender });
  return preferredPosition === -1 ? '' : QVLocalizationUtil.positionIdToName(preferredPosition, Localization, gender);
}

/** How good an item is in a role: "++", "+" or not especially. */
function getBonus(item: QVItemEntity, role: TacticPlayerRole): string {
  const suits = ({ type }: { readonly type: TacticPlayerRole }): boolean => type === role;
  if (item.getPlusRoles().some(suits)) return '+';
  return item.getPlusPlusRoles().some(suits) ? '++' : '';
}

/** Where one of two compared items plays best, and how it would do in the role that the place has in the squad's tactic. */
export class ComparedItemView extends KXView {
  private __position!: HTMLElement;
  private __role!: HTMLElement;
  private __bonus!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.compare-positions--cell',
      el(
        'div.compare-positions--position',
        el('span.label', `${services.Localization.localize('card.title.position')}:`),
        ' ',
        (this.__position = el('span')),
      ),
      el(
        'div.compare-positions--cell-role',
        (this.__role = el('span')),
        (this.__bonus = el('b.compare-positions--cell-role-bonus', { dir: 'ltr' })),
      ),
    );
  }

  /** Where nobody is, there can still be a role to fill. */
  render(item: QVItemEntity | undefined, role?: TacticPlayerRole): void {
    this.__position.textContent = item?.isValid() ? getPosition(item) : '';
    this.__role.textContent = item && role ? QVLocalizationUtil.mapTacticRoleToLocString(role, item.gender) : '';
    this.__bonus.textContent = item && role ? getBonus(item, role) : '';
  }
}
