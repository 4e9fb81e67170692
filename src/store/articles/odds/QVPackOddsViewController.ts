/*
 * Takes the odds, the id and the name from a pack and hands them to the odds view when it is about
 * to appear. Call initWithPack before showing the controller, since until then it holds an empty
 * list and 0 as the pack's id.
 */
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import type { QVPackOddsDTO } from '../../data/QVPackOddsDTO.ts';
import type { QVStoreItemPackEntity } from '../../data/QVStoreItemPackEntity.ts';
import { QVPackOddsView } from './QVPackOddsView.ts';

/** Shows a pack's odds in a dialog over the store. */
export class QVPackOddsViewController extends KXViewController<QVPackOddsView> {
  private odds: readonly QVPackOddsDTO[] = [];
  private packId = 0;

  /**
   * Works once: when the controller is already initialized, the call returns and the first pack
   * stays.
   */
  initWithPack(pack: QVStoreItemPackEntity): void {
    if (this.initialized) return;
    this.odds = pack.odds;
    this.packId = pack.id;
    this.getView().setTitle(services.Localization.localize(pack.packName));
    this.init();
  }

  protected override _getViewInstanceFromData(): QVPackOddsView {
    return new QVPackOddsView();
  }

  override viewWillAppear(): void {
    super.viewWillAppear();
    const view = this.getView();
    view.setOdds(this.odds, this.packId);
    view.getExitButton().addTarget(this, this.close, EventType.TAP);
    // Has to follow setOdds, which puts in the sections and the footer that may carry links.
    this.decorateLinks(view.getRootElement());
  }

  private close(): void {
    this.getParentViewController()?.dismissViewController(true);
  }
}
