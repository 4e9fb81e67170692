import { controllers, services } from '../../registries.ts';
import type { QVStoreArticleEntity } from '../data/QVStoreArticleEntity.ts';
import { QVStoreItemPackEntity } from '../data/QVStoreItemPackEntity.ts';
import { QVStoreViewModel } from '../data/QVStoreViewModel.ts';

/** Who gets a player pick has to be able to choose. */
function canUse(article: QVStoreArticleEntity): boolean {
  const isPlayerPick = article instanceof QVStoreItemPackEntity && article.isPlayerPickPack;
  return !isPlayerPick || controllers.QVPlayerPicksViewController !== undefined;
}

/** Points are for sale where the phone's own store sells them. */
export function createStoreViewModel(articles: readonly QVStoreArticleEntity[]): QVStoreViewModel {
  const products = services.Store.isMobileMTXEnabled() ? services.MTX.getQuarnMTXItems() : [];
  return new QVStoreViewModel(articles.filter(canUse), products);
}
