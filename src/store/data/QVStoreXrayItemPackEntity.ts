import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import type { KXHttpResponseDTO } from '../../backend/requests/KXHttpResponseDTO.ts';
import { answerFromCache, type Load } from '../../backend/requests/results.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVNullItemEntity } from '../../items/records/QVNullItemEntity.ts';
import { repositories } from '../../registries.ts';
import type { PackPreview, PreviewDuplicates } from './QVStoreDAO.ts';
import { QVStoreItemPackEntity, type ItemPackOptions } from './QVStoreItemPackEntity.ts';
import { hasPassed } from './QVStorePurchasableArticleEntity.ts';

export type XrayItemPackOptions = ItemPackOptions &
  Pick<QVStoreXrayItemPackEntity, 'previewItem' | 'previewCreateTime' | 'previewExpireTime' | 'wasRefreshed'>;

function isDisabled({ error }: KXHttpResponseDTO): boolean {
  return error?.code === BrixErrorCode.SERVICE_IS_DISABLED;
}

/**
 * A pack whose items the user can see before buying it. A preview holds for a while: the catalogue tells of it with the
 * item that stands for the pack, the others are loaded when they are wanted.
 */
export class QVStoreXrayItemPackEntity extends QVStoreItemPackEntity {
  /** A null item while there is no preview. */
  previewItem!: QVItemEntity;
  /** In seconds since the epoch; 0 while there is no preview. */
  previewCreateTime!: number;
  previewExpireTime!: number;
  /** Whether the back end has put another preview in the place of the one that the user knows. */
  wasRefreshed!: boolean;
  /** Empty until they are loaded. */
  itemCollection: readonly QVItemEntity[] = [];
  /** The definitions of the items that the user has already; empty until that is checked. */
  duplicateIds: readonly number[] = [];
  isDuplicateChecked = false;

  isPreviewExpired(): boolean {
    return hasPassed(this.previewExpireTime);
  }

  isPreviewed(): boolean {
    if (this.isPreviewExpired()) this.resetPack();
    return !(this.previewItem instanceof QVNullItemEntity);
  }

  shouldRequestServerPreview(): boolean {
    if (this.isPreviewExpired() || this.isArticleExpired()) this.resetPack();
    return this.itemCollection.length === 0;
  }

  isCollectionCached(): boolean {
    return !this.shouldRequestServerPreview();
  }

  isRefreshed(): boolean {
    return this.wasRefreshed;
  }

  getPreviewItem(): QVItemEntity {
    return this.previewItem;
  }

  setPreviewCollection(items: readonly QVItemEntity[]): void {
    this.itemCollection = items;
  }

  setDuplicateCollection(ids: readonly number[]): void {
    this.duplicateIds = ids;
  }

  resetPack(): void {
    this.previewItem = new QVNullItemEntity();
    this.previewCreateTime = 0;
    this.previewExpireTime = 0;
    this.wasRefreshed = false;
    this.itemCollection = [];
    this.forgetDuplicates();
  }

  /** The preview's items, from the back end unless they are here. */
  getPreviewCollection(): Load<PackPreview | undefined> {
    if (this.shouldRequestServerPreview()) return this.previewPack();
    const { itemCollection, previewItem, previewCreateTime, previewExpireTime } = this;
    const held = { items: itemCollection, previewItem, previewCreateTime, previewExpireTime, wasRefreshed: false };
    return answerFromCache<PackPreview | undefined>(held);
  }

  /** Loads the preview, or has the back end make one when there is none. */
  previewPack(hasPreview = this.isPreviewed()): Load<PackPreview | undefined> {
    return this.storeDAO.previewArticle(this.id, hasPreview).observe(this, (load, answer) => {
      load.unobserve(this);
      if (answer.response) this.takeOver(answer.response);
      if (!isDisabled(answer)) return;
      repositories.Store.setDirty();
      this.itemCollection = [];
    });
  }

  getPreviewDuplicates(): Load<PreviewDuplicates> {
    return this.isDuplicateChecked ? answerFromCache({ duplicateIds: this.duplicateIds }) : this.duplicateCheckPack();
  }

  duplicateCheckPack(): Load<PreviewDuplicates> {
    return this.storeDAO.duplicateCheckPreview(this.id).observe(this, (load, answer) => {
      load.unobserve(this);
      if (answer.success && answer.response) {
        this.isDuplicateChecked = true;
        this.duplicateIds = answer.response.duplicateIds;
      }
      if (!isDisabled(answer)) return;
      repositories.Store.setDirty();
      this.forgetDuplicates();
    });
  }

  private takeOver(preview: PackPreview): void {
    if (preview.previewCreateTime !== this.previewCreateTime) this.forgetDuplicates(); // they are another preview's
    this.previewItem = preview.previewItem;
    this.previewCreateTime = preview.previewCreateTime;
    this.previewExpireTime = preview.previewExpireTime;
    this.itemCollection = preview.items;
    this.wasRefreshed = preview.wasRefreshed;
  }

  private forgetDuplicates(): void {
    this.isDuplicateChecked = false;
    this.duplicateIds = [];
  }
}
