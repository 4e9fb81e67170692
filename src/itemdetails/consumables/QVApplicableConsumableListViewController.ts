import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { OneAtATime } from '../../core/base/OneAtATime.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { saveSquad } from '../../squads/saveSquad.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { dropSecondTap, REACTION_TIME } from '../../ui/base/presentation/secondTaps.ts';
import { showFailure, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { QVApplicableConsumableListView } from './QVApplicableConsumableListView.ts';

const { NEUTRAL } = UINotificationType;

/** Lets the user choose one of the club's consumables for a player or manager. */
export class QVApplicableConsumableListViewController extends KXViewController<QVApplicableConsumableListView> {
  private readonly work = new OneAtATime();

  constructor(
    private items: readonly QVItemEntity[],
    private readonly target: QVItemEntity,
    private readonly squad?: QVSquadEntity,
    private readonly challenge?: QVZDCChallengeEntity,
  ) {
    super();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().addTarget(this, this.eApplyConsumable, QVApplicableConsumableListView.Event.APPLY);
  }

  protected override _getViewInstanceFromData(): QVApplicableConsumableListView {
    return new QVApplicableConsumableListView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('panel.applyitem.button');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    this.getView().render(this.target, this.items);
  }

  /** Taps that come before the answer count for nothing, nor does a second one once the list has moved up under the finger. */
  private async eApplyConsumable(
    _view: object,
    _event: string,
    { item: consumable }: { readonly item: QVItemEntity },
  ): Promise<void> {
    dropSecondTap();
    const answer = await this.work.run(() => waitUnderShield(services.Item.applyTo(consumable, this.target)));
    if (!answer) return;
    if (answer.success) {
      tell(NEUTRAL, 'notification.item.appliedConsumable');
      if (this.squad) void saveSquad(this.squad, this.challenge);
      this.showRest();
      dropSecondTap(REACTION_TIME);
    } else if (answer.isExplained) {
      this.showRest();
    } else if (this.isViewDisplayed()) {
      showFailure(answer);
    }
  }

  /** Leaves once nothing more can be done for the target. */
  private showRest(): void {
    if (!this.isViewDisplayed()) return;
    this.items = this.items.filter(({ stackCount }) => stackCount > 0);
    if (this.items.some((item) => item.canApplyTo(this.target))) this.getView().render(this.target, this.items);
    else this.getNavigationController()?.popViewController(true);
  }
}
