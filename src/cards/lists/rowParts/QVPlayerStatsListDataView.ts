/*
 * Builds a fixed row of label and value pairs once, then refills the same elements on each
 * `render`. A rating's index ties everything together: it picks the pair, the stat name and the
 * figure to compare with. `render` also hands a slot position of 0 or more to `showSlotPosition`,
 * which names the place and colours it by the zone from `getZoneClass`.
 */
import {
  GK_STAT_NAMES,
  PLAYER_STAT_NAMES,
  POSITION_ZONE_LOOKUP,
  ZONE_ATTACKER_VALUE,
  ZONE_DEFENDER_VALUE,
  ZONE_MIDFIELDER_VALUE,
} from '../../../core/constants/appConstants.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { PlayerPosition } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { el } from '../../../ui/base/el.ts';
import { ListDataView } from './ListDataView.ts';
import './QVPlayerStatsListDataView.css';

const zoneClasses: ReadonlyMap<number, string> = new Map([
  [ZONE_DEFENDER_VALUE, 'zone-def'],
  [ZONE_MIDFIELDER_VALUE, 'zone-mid'],
  [ZONE_ATTACKER_VALUE, 'zone-att'],
]);

/** From here on a figure counts as one of the player's strengths. */
const STRENGTH = 80;

interface Stat {
  readonly label: HTMLElement;
  readonly value: HTMLElement;
}

/**
 * Keepers and outfield players use different stat names, so figures at the same index can be set
 * against each other only when both are keepers or neither is.
 */
function canCompare(item: QVItemEntity, other: QVItemEntity): boolean {
  return other.isValid() && item.isPlayer() && other.isPlayer() && item.isGK() === other.isGK();
}

/** A player's six ratings, marked where they differ from those of another player, and the place that he or she fills. */
export class QVPlayerStatsListDataView extends ListDataView {
  private stats!: readonly Stat[];
  private __slotPosition!: HTMLElement;

  protected override _generate(): HTMLElement {
    this.stats = PLAYER_STAT_NAMES.map(() => ({ label: el('span.label'), value: el('span.value') }));
    this.__slotPosition = el('span.slot-position');
    return el(
      'div.player-stats-data-component',
      el('ul', ...this.stats.map(({ label, value }) => el('li', label, value))),
      this.__slotPosition,
    );
  }

  /** The slot's position shows from 0 on; without one, what was shown stays. */
  render(item: QVItemEntity, comparison?: QVItemEntity, slotPosition = -1): void {
    const names = item.isGK() ? GK_STAT_NAMES : PLAYER_STAT_NAMES;
    const ratings = item.getAttributes();
    // Without a comparable player the ratings are compared with themselves, so neither mark below
    // applies and marks from an earlier `render` are cleared.
    const others = comparison && canCompare(item, comparison) ? comparison.getAttributes() : ratings;
    for (const [index, rating] of ratings.entries()) {
      const { label, value } = this.stats[index]!;
      const name = this.localization.localize(names[index]!, [], { gender: item.gender });
      label.textContent = item.isValid() ? name : '';
      value.textContent = item.isValid() ? String(rating) : '';
      DOMKit.toggleClass(value, 'strong', rating >= STRENGTH);
      for (const element of [label, value]) {
        // With 82 against 79 both label and value get `statIncrease`, and the value is `strong`
        // too; 79 against 82 gives `statDecrease`, and equal figures give neither.
        DOMKit.toggleClass(element, 'statIncrease', rating > others[index]!);
        DOMKit.toggleClass(element, 'statDecrease', rating < others[index]!);
      }
    }
    if (slotPosition >= 0) this.showSlotPosition(slotPosition as PlayerPosition, item);
  }

  getZoneClass(position: number): string {
    // The keeper is settled before the zone lookup. A position outside the inclusive ranges ends
    // up as -1, which has no class, so the result is empty.
    if (position === PlayerPosition.GK) return 'zone-gk';
    const zone = POSITION_ZONE_LOOKUP.find(({ minPosId, maxPosId }) => minPosId <= position && position <= maxPosId);
    return zoneClasses.get(zone?.value ?? -1) ?? '';
  }

  private showSlotPosition(position: PlayerPosition, { gender }: QVItemEntity): void {
    this.__slotPosition.textContent = QVLocalizationUtil.positionIdToName(position, this.localization, gender);
    // Replaces the whole class list, so the zone class of the previous position goes.
    this.__slotPosition.className = `slot-position ${this.getZoneClass(position)}`;
  }
}
