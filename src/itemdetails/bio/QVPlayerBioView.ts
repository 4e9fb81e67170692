/*
 * Builds the tab strip of a player's page and fills the page for the tab that is chosen. The
 * controller calls setupNavigation first, which replaces the strip, and then render, which empties
 * the page and passes this view to the function for that tab. Taps on a trait go the other way, as
 * TRAIT_TAP events to whoever has registered for them.
 */
import { textEnum } from '../../core/base/enums.ts';
import type { MeasurementSystem } from '../../core/constants/MeasurementSystem.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { QVItemBioView } from './parts/QVItemBioView.ts';
import { PlayerBioDisplayGroup } from './PlayerBioDisplayGroup.ts';
import { showAttributes } from './tabs/showAttributes.ts';
import { showGeneral } from './tabs/showGeneral.ts';
import { showRoles } from './tabs/showRoles.ts';
import { getLegendKey, getProfileKey, hasText, showLegend, showProfile } from './tabs/showStories.ts';
import { showTraits } from './tabs/showTraits.ts';

const { INFO, ATTRIBUTES, TRAITS, ROLES, LEGENDS, PROFILE } = PlayerBioDisplayGroup;

/** All that is known of a player, on a tab for each kind. */
export class QVPlayerBioView extends QVItemBioView {
  static readonly Event = textEnum({
    /** Comes with the `trait`. */
    TRAIT_TAP: 'QVPlayerBioView.TRAIT_TAP',
  });

  /** A few players have a story, which has a tab of its own. */
  setupNavigation(item: QVItemEntity): void {
    const { Localization: texts } = services;
    const { gender, rareflag } = item;
    const tabs: [PlayerBioDisplayGroup, string][] = [
      [INFO, texts.localize('extendedPlayerInfo.tab.general')],
      [ATTRIBUTES, texts.localize('extendedPlayerInfo.tab.stats')],
      [TRAITS, texts.localize('extendedPlayerInfo.tab.traits')],
      [ROLES, texts.localize('extendedPlayerInfo.tab.roles')],
    ];
    // The legend's story is looked for first, so a player with both texts gets one extra tab, not
    // two. Either way it stands fifth in the strip, although the ids are 4 and 5.
    if (hasText(getLegendKey(item))) {
      // The tab is named after the rarity: a rareflag of 3 looks up item.raretype3.
      const rarity = texts.localize(`item.raretype${rareflag}`);
      tabs.push([LEGENDS, texts.localize('extendedPlayerInfo.tab.rarityInfo', [rarity], { gender })]);
    } else if (hasText(getProfileKey(item))) {
      tabs.push([PROFILE, texts.localize('extendedPlayerInfo.tab.profile')]);
    }
    this.setTabs(tabs);
  }

  render(tab: PlayerBioDisplayGroup, item: QVItemEntity, system: MeasurementSystem): void {
    this.clearComponentList();
    // Set for each tab, so that the class goes away again when the user leaves the attributes.
    this.toggleClass('in-columns', tab === ATTRIBUTES);
    if (tab === INFO) showGeneral(this, item, system);
    if (tab === ATTRIBUTES) showAttributes(this, item);
    if (tab === ROLES) showRoles(this, item);
    if (tab === LEGENDS) showLegend(this, item);
    if (tab === PROFILE) showProfile(this, item);
    if (tab === TRAITS) {
      showTraits(this, item, (trait) => this._triggerActions(QVPlayerBioView.Event.TRAIT_TAP, { trait }));
    }
  }
}
