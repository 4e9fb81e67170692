import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { QVToggleButtonControl } from '../../ui/controls/QVToggleButtonControl.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { tellFailure } from '../tellFailure.ts';
import './QVZDCFavoriteButtonControl.css';

/** In milliseconds; a second tap within them is one too many. */
const PAUSE = 500;

/** Puts a set among the favourites, or takes it out. */
export class QVZDCFavoriteButtonControl extends QVToggleButtonControl {
  private zdcSet: QVZDCSetEntity | undefined;
  private lastTap = 0;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('btn-favorite');
    return root;
  }

  override init(): void {
    super.init();
    this.setAccessibleName(services.Localization.localize('zdc.categories.favourites'));
  }

  setData(set: QVZDCSetEntity): void {
    this.zdcSet = set;
    this.setChecked(set.isAmongFavourites());
  }

  override setChecked(checked: boolean): void {
    super.setChecked(checked);
    this.getRootElement().ariaPressed = String(checked);
  }

  async watchZDCSet(): Promise<void> {
    const set = this.zdcSet;
    if (!set) return;
    const answer = await waitUnderShield(services.ZDC.toggleFavouriteTag(set));
    if (answer.success) {
      tell(
        UINotificationType.NEUTRAL,
        set.isFavourite ? 'notification.zdcSets.successfulTag2' : 'notification.zdcSets.successfulTag0',
      );
    } else {
      tellFailure(answer, set.isFavourite ? 'notification.zdcSets.failedToTag2' : 'notification.zdcSets.failedToTag0');
    }
    if (set === this.zdcSet) this.setChecked(set.isFavourite);
  }

  /** What lies under the button must not hear of it. A set that is done can only be taken out. */
  protected override _tapDetected(): void {
    const set = this.zdcSet;
    const isTooSoon = Date.now() - this.lastTap < PAUSE;
    if (!set || isTooSoon || (!set.isFavourite && set.isComplete())) return;
    this.lastTap = Date.now();
    this.setChecked(!set.isFavourite);
    void this.watchZDCSet();
  }
}
