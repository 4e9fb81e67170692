import type { PlayerPosition } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { KXParagraphTextView } from '../../../ui/controls/texts/KXParagraphTextView.ts';
import type { QVItemBioView } from '../parts/QVItemBioView.ts';
import { QVPlayerBioRoleRowView, type KnownRole } from '../parts/QVPlayerBioRoleRowView.ts';

/** The roles that the player can take in each position, best ones first. */
export function showRoles(view: QVItemBioView, item: QVItemEntity): void {
  const { Localization: texts } = services;
  view.addComponent(new KXParagraphTextView()).setText(texts.localize('extendedPlayerInfo.roles.description'));
  view.createHeader(texts.localize('extendedPlayerInfo.roles.positionHeading'));
  view.createItemBioListView(
    item.possiblePositions.map(
      (position) => new QVPlayerBioRoleRowView(position, getKnownRoles(item, position), item.gender),
    ),
  );
}

function getKnownRoles(item: QVItemEntity, position: PlayerPosition): KnownRole[] {
  const roles = services.Squad.getRoleIdsForPosition(position).map((role) => {
    if (item.hasPlusPlusRolesForPositionRole(role, position)) return { role, plus: '++' } as const;
    return { role, plus: item.hasPlusRolesForPositionRole(role, position) ? '+' : '' } as const;
  });
  return roles.toSorted((one, other) => other.plus.length - one.plus.length);
}
