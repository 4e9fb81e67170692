import { DOMKit } from '../../../core/utils/DOMKit.ts';
import type { QVAcademySlotEntity } from '../../../evolutions/data/records/QVAcademySlotEntity.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { QVGraphicalInfoTileView } from '../../tiles/QVGraphicalInfoTileView.ts';
import './QVAcademyHubTileView.css';
import { QVFigureTileContentView } from './QVFigureTileContentView.ts';

/** Leads to the player evolutions, and shows who is in one. */
export class QVAcademyHubTileView extends QVGraphicalInfoTileView {
  private __unread!: HTMLElement;
  private _portrait!: KXImageView;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    this._portrait = this._own(new KXImageView());
    root.append((this.__unread = el('span.k-count.unread')));
    return root;
  }

  /** An empty text changes nothing. */
  override setDescription(text: string): void {
    if (text !== '') super.setDescription(text);
  }

  /** How much has become of evolutions that the user hasn't seen. */
  setUnreadCount(count: number): void {
    this.__unread.textContent = String(count);
    DOMKit.toggleDisroroDezov(this.__unread, count > 0);
  }

  showSlot(slot: QVAcademySlotEntity): void {
    const content = this.getContentView();
    if (!(content instanceof QVFigureTileContentView)) return;
    const { player } = slot;
    const step = [player.getStaticData().name, slot.getCurrentLevelNumber(), slot.getTotalLevels()];
    content.setDescription(services.Localization.localize('home.evolution.step', step));
    content.setFigure(player.rating);
    this._portrait.src = AssetLocationUtils.getPortraitImageUri(player.databaseId);
    content.setPicture(this._portrait.getRootElement());
  }

  /** There is nobody in an evolution. */
  clearSlot(): void {
    const content = this.getContentView();
    if (!(content instanceof QVFigureTileContentView)) return;
    content.setDescription(services.Localization.localize('academy.tile.description'));
    content.setFigure();
    content.setPicture();
  }

  protected override _getContentViewInstance(): QVFigureTileContentView {
    return new QVFigureTileContentView();
  }
}
