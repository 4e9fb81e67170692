import { services } from '../../registries.ts';
import type { QVStoreArticleEntity } from '../data/QVStoreArticleEntity.ts';
import { QVStoreViewModel } from '../data/QVStoreViewModel.ts';

/** Points are for sale where the phone's own store sells them. */
export function createStoreViewModel(articles: readonly QVStoreArticleEntity[]): QVStoreViewModel {
  return new QVStoreViewModel(articles, services.Store.isMobileMTXEnabled() ? services.MTX.getQuarnMTXItems() : []);
}
