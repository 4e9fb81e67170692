/*
 * Passes the season's texts on to its content view and picks the description that fits the state
 * of the objectives. Each text setter goes through getContent, which checks the type of the
 * content, so a call does nothing while the tile holds content of another kind. The mark for
 * unclaimed rewards is a class on the tile itself and is switched separately from the tag's text.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { QVTileView } from '../../../ui/controls/tiles/QVTileView.ts';
import { QVObjectivesHubTileContentView } from './QVObjectivesHubTileContentView.ts';

/** Leads to the season and the objectives. */
export class QVObjectivesHubTileView extends QVTileView {
  static override readonly Style = textEnum({
    LOADING: 'loading',
    LOADING_IMAGES: 'loading-images',
    HAS_UNCLAIMED_REWARDS: 'has-unclaimed-rewards',
  });

  setUnclaimedTagText(text: string): void {
    this.getContent()?.setUnclaimedTagText(text);
  }

  setSubtitle(text: string): void {
    this.getContent()?.setSubtitle(text);
  }

  setExpiryLabel(text: string): void {
    this.getContent()?.setExpiryLabel(text);
  }

  /** With it the tile shows its tag, and a present for a picture. */
  toggleHasRewardsClass(on: boolean): void {
    this.toggleClass(QVObjectivesHubTileView.Style.HAS_UNCLAIMED_REWARDS, on);
  }

  setDescriptionFromObjectiveState(unclaimedCount: number, isEnabled: boolean): void {
    this.getContent()?.setDescription(this.describe(unclaimedCount, isEnabled));
  }

  protected override _getContentViewInstance(): QVObjectivesHubTileContentView {
    return new QVObjectivesHubTileContentView();
  }

  /**
   * Being disabled wins over the count: with 3 unclaimed and isEnabled false the text is still the
   * disabled one. When enabled, 0 or less gives the general description, and 3 gives the counted
   * text.
   */
  private describe(unclaimedCount: number, isEnabled: boolean): string {
    const { Localization } = services;
    if (!isEnabled) return Localization.localize('dynamicObjective.tile.disabled');
    if (unclaimedCount <= 0) return Localization.localize('dynamicObjective.tile.description');
    return Localization.localizeCount('dynamicObjective.tile.unclaimedDescription', unclaimedCount);
  }

  private getContent(): QVObjectivesHubTileContentView | undefined {
    const content = this.getContentView();
    return content instanceof QVObjectivesHubTileContentView ? content : undefined;
  }
}
