import type { QVPersonaEntity } from '../../backend/user/QVPersonaEntity.ts';
import type { QVGoToLinkController } from '../../club/links/QVGoToLinkController.ts';
import { getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { OneAtATime } from '../../core/base/OneAtATime.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { repositories, services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { LiveMessageNews } from '../messages/QVMessagesService.ts';
import { QVLiveMessagePopupViewController } from './messages/QVLiveMessagePopupViewController.ts';
import { showRewards } from './rewardPopups.ts';

function showMessages(news: LiveMessageNews, links: QVGoToLinkController): void {
  const popup = new QVLiveMessagePopupViewController(news.messages, links);
  if (!isPhone()) popup.modalDisplayDimensions = { width: '800px', maxWidth: '90%' };
  popup.onExit.observe(news, () => {
    if (news.promoCoins) services.User.requestCurrencies();
    if (!news.promoItems) return;
    repositories.Item.setDirty(ItemPile.PURCHASED);
    getDefaultDispatcher().notify(AppNotification.UNASSIGNED_ITEM_ADDED, news, {});
  });
  gPopupClickShield.setActivePopup(popup);
}

/** What a returning player gets for this year's club is shown once. */
function showLoyaltyRewards(persona: QVPersonaEntity): void {
  const rewards = persona.getLoyaltyRewards();
  if (rewards.length === 0) return;
  persona.setLoyaltyRewards([]);
  void showRewards(rewards, {
    title: 'mobilestart.title.loyaltyRewards',
    description: 'mobilestart.text.rewardInfo',
    button: 'common.dialog.accept',
  });
}

/** Shows the maker's messages that the user hasn't read, and then what a new club begins with. */
export class Greeting extends KXObject {
  private readonly work = new OneAtATime();
  /** What has come while another screen was open. It is told only once, so it waits. */
  private news: LiveMessageNews | undefined;

  /** Their links lead on from the home screen: nothing is shown elsewhere. */
  constructor(
    private readonly links: QVGoToLinkController,
    private readonly isHome: () => boolean,
  ) {
    super();
  }

  greet(): void {
    void this.work.run(async () => {
      this.news ??= (await resultOf(services.Messages.getLiveMessages())).data;
      if (!this.isHome()) return;
      if (this.news && this.news.messages.length > 0) showMessages(this.news, this.links);
      this.news = undefined;
      const persona = services.User.getPersona();
      if (persona) showLoyaltyRewards(persona);
    });
  }
}
