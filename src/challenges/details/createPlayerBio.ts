import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { controllers } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';

/** The screen about a player who can be won. Without one, the user is told that there is nothing more to see. */
export function createPlayerBio(item: QVItemEntity): KXViewController | undefined {
  if (!item.isValid() || !item.isPlayer() || !item.getMetaData()) {
    tell(UINotificationType.NEGATIVE, 'playerbio.unavailable');
    return undefined;
  }
  const bio = new controllers.QVPlayerBioViewController();
  bio.initWithItem(item);
  return bio;
}
