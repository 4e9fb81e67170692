/*
 * Lets the user look into a pack before buying it. A tap locks the list and starts the load; a
 * usable answer leads to the contents popup, if need be by way of a reveal, and any other answer
 * to a refusal. The popup's exit and the refusal both clear the same flag and unlock the view, so
 * one preview runs at a time. A sale chosen in the popup goes on to the inherited purchase.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { KXHttpResponseDTO } from '../../backend/requests/KXHttpResponseDTO.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, waitUnderShield, type Outcome } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVStorePackRevealModalListViewController } from '../articles/popups/QVStorePackRevealModalListViewController.ts';
import { QVStoreRevealModalListView } from '../articles/popups/QVStoreRevealModalListView.ts';
import type { ArticleSelection } from '../articles/QVStoreArticleDetailsView.ts';
import type { PackPreview } from '../data/QVStoreDAO.ts';
import type { QVStoreViewModel } from '../data/QVStoreViewModel.ts';
import { QVStoreXrayItemPackEntity } from '../data/QVStoreXrayItemPackEntity.ts';
import { showNotice } from './notices.ts';
import { PurchaseViewController } from './PurchaseViewController.ts';
import { previewRefusals } from './refusals.ts';

const { COIN_PURCHASE, POINTS_PURCHASE } = QVStoreRevealModalListView.Event;

/** The base of the store's lists for packs, club items and points. It can also show what is in a pack before it is bought. */
export abstract class QVStoreViewController extends PurchaseViewController {
  private isPreviewingPack = false;

  /** Handles the button that looks into a pack. */
  eRevealPack(_sender: object, _event: string, { articleId }: ArticleSelection): void {
    const pack = this.viewmodel?.getPackById(articleId, false);
    // The type test also turns away undefined, which is what comes when there is no viewmodel yet.
    if (this.isPreviewingPack || !(pack instanceof QVStoreXrayItemPackEntity)) return;
    this.isPreviewingPack = true;
    this.getView().setInteractionState(false);
    void this.preview(pack);
  }

  private async preview(pack: QVStoreXrayItemPackEntity): Promise<void> {
    // Both values are read before the request, so they tell how the pack stood at the tap,
    // whatever the load changes in it.
    const isFirst = !pack.isPreviewed();
    const isCached = pack.isCollectionCached();
    const answer = await this.loadPreview(pack);
    const { viewmodel } = this;
    if (!this.getNavigationController() || !viewmodel) return; // the screen is gone
    if (!answer.success || !answer.response) {
      this.refusePreview(answer);
      return;
    }
    if (pack.wasRefreshed) showNotice('voq.p.c.changed.title', 'voq.p.x.p.c.changed.d');
    const showContents = (): void => this.showContents(pack, viewmodel, isFirst, isCached);
    // Asked again after the load: a pack that now counts as previewed gives its preview item, any
    // other the first of its collection. An empty collection leaves this undefined, and the
    // contents then show without a reveal.
    const [showpiece] = pack.isPreviewed() ? [pack.getPreviewItem()] : pack.itemCollection;
    if (isFirst && showpiece) this._reveal(showpiece, pack.assetId, showContents);
    else showContents();
  }

  /** A pack that was previewed on a console takes no second preview, and its first one is there to be seen. */
  private async loadPreview(pack: QVStoreXrayItemPackEntity): Promise<KXHttpResponseDTO<PackPreview | undefined>> {
    const answer = await waitUnderShield(pack.getPreviewCollection());
    // An error code outranks the HTTP status, so a 403 that carries another code is returned as it
    // is. If the second request fails too, the first answer goes back, and the refusal is judged
    // by that one.
    if ((answer.error?.code ?? answer.status) !== HttpStatusCode.FORBIDDEN) return answer;
    const known = await waitUnderShield(pack.previewPack(true));
    return known.success ? known : answer;
  }

  private showContents(
    pack: QVStoreXrayItemPackEntity,
    viewmodel: QVStoreViewModel,
    isFirst: boolean,
    isCached: boolean,
  ): void {
    // Taken before the popup opens, so that a purchase names the preview the user was looking at.
    const previewTime = pack.previewCreateTime;
    const popup = new QVStorePackRevealModalListViewController(isCached, pack, viewmodel);
    popup.onExit.observe(this, (exit, event) => {
      exit.unobserve(this);
      // The flag and the view are freed before a sale begins, so the purchase starts from an
      // unlocked list. Exits with other events end here.
      this.isPreviewingPack = false;
      this.showPreviewed(pack, isFirst);
      const isSale = event === COIN_PURCHASE || event === POINTS_PURCHASE;
      if (isSale) this.eOpenPack(popup, event, { articleId: pack.id, previewTime });
    });
    gPopupClickShield.setActivePopup(popup);
  }

  private showPreviewed(pack: QVStoreXrayItemPackEntity, isFirst: boolean): void {
    this.getView().updatePack(pack);
    if (isFirst) this.updateViewCategories();
    this.getView().setInteractionState(true);
  }

  /** Who has only had enough previews for now needs no other catalogue. */
  private refusePreview(answer: Outcome): void {
    this.isPreviewingPack = false;
    this.getView().setInteractionState(true);
    const code = answer.error?.code ?? answer.status;
    const notice = previewRefusals[code];
    if (notice) {
      showNotice(...notice);
    } else if (code === BrixErrorCode.SERVICE_IS_DISABLED) {
      services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.STORE_PREVIEWS_ENABLED, false);
      tell(UINotificationType.NEGATIVE, 'voq.pu.fail.p.x.disabled');
    } else if (handleCritical(answer)) {
      return;
    } else {
      this._leaveAfter(answer);
    }
    // A 403 keeps the list as it is, while other refusals that get this far load it again.
    // Critical failures have returned above.
    if (code !== HttpStatusCode.FORBIDDEN) this._reload();
  }
}
