import { QVLargePlayerItemView } from '../../cards/players/QVLargePlayerItemView.ts';
import { textEnum } from '../../core/base/enums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import './QVEvolveAnimationView.css';
import { QVEvolveAnimationShineView } from './QVEvolveAnimationShineView.ts';

const WHITE = { r: 255, g: 255, b: 255 };
const TRACE_WIDTH = 0.02;

// In ms from when both cards are there
const LOADING_CHECK = 10;
const TRACE_START = 1200;
const SWEEP_START = 3000;

/** Leaves of a shape only its edge. */
function traceEdge(shape: HTMLCanvasElement): HTMLCanvasElement {
  const { width, height } = shape;
  const edge = Object.assign(document.createElement('canvas'), { width, height });
  const context = edge.getContext('2d');
  const inset = width * TRACE_WIDTH;
  context?.drawImage(shape, 0, 0);
  if (context) context.globalCompositeOperation = 'destination-out';
  context?.drawImage(shape, inset, inset, width - 2 * inset, height - 2 * inset);
  return edge;
}

/** A player's card burns out to white and gives way to the one after an evolution, before four leaves that open. */
export class QVEvolveAnimationView extends KXTargetActionView {
  static readonly Events = textEnum({ SKIP_ANIMATION: 'SKIP_ANIMATION' });

  private __currentShell!: HTMLElement;
  private _currentCard!: QVLargePlayerItemView;
  private _upgradedCard!: QVLargePlayerItemView;
  private _evolveShine!: QVEvolveAnimationShineView;
  private _evolvedShine!: QVEvolveAnimationShineView;
  private _skipButton!: QVStandardButtonControl;
  private timers: number[] = [];

  protected override _generate(): HTMLElement {
    this._currentCard = this._own(new QVLargePlayerItemView());
    this._upgradedCard = this._own(new QVLargePlayerItemView());
    this._evolveShine = this._own(new QVEvolveAnimationShineView());
    this._evolvedShine = this._own(new QVEvolveAnimationShineView());
    this._skipButton = this._own(new QVStandardButtonControl());
    this._skipButton.addClass('skip-button');
    return el(
      'div.qv-evolve-animation-view',
      el('div.pack-animation-vignette'),
      el('div.evolve-animation-leaves'),
      (this.__currentShell = el('div.animated-current-item-shell', this._currentCard, this._evolveShine)),
      el('div.animated-upgraded-item-shell', this._upgradedCard, this._evolvedShine),
      this._skipButton,
    );
  }

  override init(): void {
    super.init();
    this._skipButton.init();
    this._skipButton.setText(services.Localization.localize('academy.slot.skipButton'));
    this._skipButton.addTarget(
      this,
      () => this._triggerActions(QVEvolveAnimationView.Events.SKIP_ANIMATION),
      EventType.TAP,
    );
  }

  /** The player as he or she was, and is now. */
  generateItem(current: QVItemEntity, upgraded: QVItemEntity): void {
    for (const [card, player] of [
      [this._currentCard, current],
      [this._upgradedCard, upgraded],
    ] as const) {
      card.init();
      card.supportSecondaryViews = false;
      card.render(player);
    }
  }

  /** Begins when the pictures of both cards are there. */
  runAnimation(): void {
    if (!this._currentCard.areAssetsLoaded() || !this._upgradedCard.areAssetsLoaded()) {
      this.schedule(LOADING_CHECK, () => this.runAnimation());
      return;
    }
    const shape = this._currentCard.getShellSillouhette(WHITE);
    this._evolveShine.setMask(traceEdge(shape));
    shape.className = 'flash';
    this.__currentShell.append(shape);
    this.addClass('running');
    this.schedule(TRACE_START, () => this._evolveShine.startAnimation());
    this.schedule(SWEEP_START, () => this.sweepUpgradedCard());
  }

  override dealloc(): void {
    for (const timer of this.timers) window.clearTimeout(timer);
    super.dealloc();
  }

  private sweepUpgradedCard(): void {
    this._evolvedShine.setMask(this._upgradedCard.getShellMask());
    this._evolvedShine.loop = true;
    this._evolvedShine.shineAlpha = 0.7;
    this._evolvedShine.startAnimation();
  }

  private schedule(delay: number, action: () => void): void {
    this.timers.push(window.setTimeout(action, delay));
  }
}
