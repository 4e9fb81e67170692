import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVItemService } from '../../items/services/QVItemService.ts';
import { services } from '../../registries.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { ZDCSquadConflict } from '../data/QVZedwickDAO.ts';

type Violations = ZDCSquadConflict['itemViolations'];

/** Names the players who stand in other squads too. */
export class QVZDCItemWarningViewModel extends QVViewModel {
  requestViolationPlayers(violations: Violations): ReturnType<QVItemService['requestItemsById']> {
    const request = services.Item.requestItemsById(violations.flatMap(({ itemIds }) => itemIds));
    this._trackRequest(request);
    return request;
  }

  /** A line for each player and squad, as far as the player is known. */
  generateViolationStrings(violations: Violations, items: readonly QVItemEntity[]): string[] {
    return violations.flatMap(({ name, itemIds }) =>
      itemIds.flatMap((id) => {
        const item = items.find((one) => one.id === id);
        return item ? `${item.getStaticData().name} - [${name}]` : [];
      }),
    );
  }
}
