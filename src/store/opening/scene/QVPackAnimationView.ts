import { QVItemViewFactory } from '../../../cards/QVItemViewFactory.ts';
import type { QVItemView } from '../../../cards/QVItemView.ts';
import { textEnum } from '../../../core/base/enums.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import { QVConfettiColourVO } from '../../effects/particles/QVConfettiColourVO.ts';
import { QVPackGraphicView } from '../../effects/QVPackGraphicView.ts';
import { Celebration } from './Celebration.ts';
import './QVPackAnimationView.css';

const Event = textEnum({
  NEXT: 'QVPackAnimationView.Event.NEXT',
  END: 'QVPackAnimationView.Event.END',
});

/** A large card in its place on the stage. */
interface StagedCard {
  readonly shell: HTMLElement;
  readonly card: QVItemView;
}

/**
 * A pack comes down and gives way to its best item, before four leaves that open. The others lie below, face down, until
 * it is their turn.
 */
export class QVPackAnimationView extends KXTargetActionView {
  static readonly Event = Event;

  private __title!: HTMLElement;
  private __count!: HTMLElement;
  private __burst!: HTMLElement;
  private __canvas!: HTMLCanvasElement;
  private pack!: QVPackGraphicView;
  private __stage!: HTMLElement;
  private __strip!: HTMLElement;
  private exitButton!: QVImageButtonControl;
  private endButton!: QVStandardButtonControl;
  private nextButton!: QVStandardButtonControl;
  private celebration: Celebration | undefined;
  private items: readonly QVItemEntity[] = [];
  private shown: StagedCard | undefined;
  /** Waits unseen until its pictures are there. */
  private next: StagedCard | undefined;
  private smallCards: QVItemView[] = [];

  protected override _generate(): HTMLElement {
    this.exitButton = this._own(new QVImageButtonControl());
    this.exitButton.addClass('exit-btn');
    this.endButton = this._own(new QVStandardButtonControl());
    this.nextButton = this._own(new QVStandardButtonControl());
    this.nextButton.addClass('primary');
    return el(
      'div.qv-pack-animation-view',
      el('div.pack-animation-vignette'),
      (this.__canvas = el('canvas.particle-animation')),
      el('header', this.exitButton, (this.__title = el('h1.k-cut')), (this.__count = el('span.count'))),
      (this.__stage = el(
        'div.pack-animation-stage',
        (this.__burst = el('div.pack-animation-burst')),
        el('div.animated-pack-shell', (this.pack = this._own(new QVPackGraphicView()))),
      )),
      el(
        'footer',
        (this.__strip = el('div.pack-animation-strip')),
        el('div.qv-st-button-group', this.endButton, this.nextButton),
      ),
    );
  }

  override init(): void {
    super.init();
    this.pack.init();
    const { Localization } = services;
    this.exitButton.setAccessibleName(Localization.localize('common.dialog.close'));
    this.nextButton.setText(Localization.localize('packanimation.next'));
    for (const button of [this.exitButton, this.endButton, this.nextButton]) {
      const event = button === this.nextButton ? Event.NEXT : Event.END;
      button.init();
      button.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    }
  }

  setTitle(name: string): void {
    this.__title.textContent = name;
  }

  /** Takes the pack's artwork by its id. */
  setPackTier(id: number): void {
    this.pack.setPackBackground(id);
  }

  /** The first is the one that comes out of the pack. */
  setItems(items: readonly QVItemEntity[]): void {
    this.items = items;
    const key = items.length > 1 ? 'packanimation.showAll' : 'common.dialog.continue';
    this.endButton.setText(services.Localization.localize(key));
    if (items.length > 1) this.__strip.append(...items.map(() => el('div.back')));
    this.next = this.stage(items[0]);
  }

  /** Opens the pack. */
  runAnimation(): void {
    const [item] = this.items;
    if (!item) return;
    const colours = services.Configuration.getItemRarity(item).getLargeColorMap(item.getTier());
    this.celebration = new Celebration(this.__canvas);
    // Paper in the card's background colour would vanish on the dark stage.
    this.celebration.start(colours && new QVConfettiColourVO(colours.name, colours.dividers));
    this.addClass('opening');
    this.showItem(0);
  }

  /** Lets another item rise before the leaves. */
  showNext(index: number): void {
    this.removeClass('opening');
    const burst = el('div.pack-animation-burst'); // a new one opens again
    this.__burst.replaceWith(burst);
    this.__burst = burst;
    this.showItem(index);
  }

  override dealloc(): void {
    this.celebration?.dealloc();
    for (const card of [this.shown?.card, this.next?.card, ...this.smallCards]) card?.dealloc();
    super.dealloc();
  }

  private showItem(index: number): void {
    const { items, shown } = this;
    shown?.shell.remove();
    shown?.card.dealloc();
    this.shown = this.next;
    DOMKit.addClass(this.shown!.shell, 'shown');
    this.next = this.stage(items[index + 1]);
    this.nextButton.setDisplay(this.next !== undefined);
    this.endButton.toggleClass('primary', !this.next);
    if (items.length < 2) return;
    this.__count.textContent = services.Localization.localize('packanimation.count', [index + 1, items.length]);
    this.turnOver(index);
  }

  private stage(item: QVItemEntity | undefined): StagedCard | undefined {
    if (!item) return undefined;
    const card = QVItemViewFactory.createLargeItem(item);
    card.init();
    card.supportSecondaryViews = false;
    const shell = el('div.animated-item-shell', card);
    this.__stage.append(shell);
    card.render(item);
    return { shell, card };
  }

  private turnOver(index: number): void {
    const item = this.items[index]!;
    const back = this.__strip.children[index] as HTMLElement;
    const card = QVItemViewFactory.createSmallItem(item);
    card.init();
    card.supportSecondaryViews = false;
    card.render(item);
    this.smallCards.push(card);
    back.className = 'front';
    back.append(card.getRootElement());
    back.scrollIntoView({ inline: 'center', block: 'nearest', behavior: 'smooth' });
  }
}
