/*
 * Draws one list item: the name of a position as its heading, then a cell for each role with its
 * plus signs. The roles appear in the order given, so sorting them and leaving out duplicates is
 * up to whoever makes the list.
 */
import type { GrammaticalGender } from '../../../core/texts/grammar.ts';
import type { PlayerPosition } from '../../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import type { TacticPlayerRole } from '../../../items/roles/TacticPlayerRole.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import './QVPlayerBioRoleRowView.css';

/** A role, and how familiar the player is with it. */
export interface KnownRole {
  readonly role: TacticPlayerRole;
  /**
   * Empty for a role that has no mark.
   */
  readonly plus: '' | '+' | '++';
}

/** A position with its roles. */
export class QVPlayerBioRoleRowView extends KXView {
  constructor(position: PlayerPosition, roles: readonly KnownRole[], gender: GrammaticalGender) {
    super();
    const cells = roles.map(({ role, plus }) => {
      const cell = el('span.qv-player-bio-role-cell-view', QVLocalizationUtil.mapTacticRoleToLocString(role, gender));
      // An empty mark is falsy and adds no element, so the cell then holds the name alone; with
      // '++' the signs follow it in bold.
      if (plus) cell.append(el('b', plus));
      return cell;
    });
    this.getRootElement().append(
      el(
        'h3.qv-player-bio-role-row-view--position',
        QVLocalizationUtil.positionIdToName(position, services.Localization),
      ),
      el('div.qv-player-bio-role-row-view--roles', ...cells),
    );
  }

  protected override _generate(): HTMLElement {
    return el('li.qv-player-bio-role-row-view');
  }
}
