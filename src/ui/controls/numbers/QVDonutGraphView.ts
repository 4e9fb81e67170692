/*
 * Draws percentages as coloured arcs on a canvas, over a track in the background colour, with the
 * labels as ordinary elements. Type and width settle the measurements that `setData` reads, so
 * after `setType` comes `setWidth`, for the elements' height, and `setData` last, for the picture.
 * The drawing context is held from `init` to `dealloc`; without it `strokeArc` paints nothing. A
 * state puts one colour in place of the palette, and the locale's direction, read in `init`,
 * decides from which end the segments run.
 */
import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { el } from '../../base/el.ts';
import { KXView } from '../../base/KXView.ts';
import './QVDonutGraphView.css';

const State = textEnum({
  NONE: '',
  NEUTRAL: 'neutral',
  WARNING: 'warning',
  POSITIVE: 'positive',
  NEGATIVE: 'negative',
  CAPPED: 'capped',
});
type State = EnumValue<typeof State>;

const Type = textEnum({ HALF: 'half', FULL: 'full' });
type Type = EnumValue<typeof Type>;

const LabelSize = textEnum({ DEFAULT: 'default', LARGE: 'large' });

/** The colours that segments take in turn, by their names in the style sheet. */
const COLORS = Object.freeze(['--rosa', '--good', '--warn', '--chalk-2', '--bad', '--edge']);
const BACKGROUND_COLOR = '--felt-3';

/**
 * `NONE` has no entry, which is what sends `getColor` on to the palette.
 */
const stateColors: Partial<Record<State, string>> = {
  [State.NEUTRAL]: '--chalk-2',
  [State.POSITIVE]: '--good',
  [State.NEGATIVE]: '--bad',
  [State.CAPPED]: '--bad',
  [State.WARNING]: '--warn',
};

const LARGE_FROM = 200;
/** The ring's stroke, as a share of its width. */
const STROKE = 5 / 64;

/** A canvas doesn't know the style sheet's names. */
function readColor(name: string): string {
  // Looked up at each call, so the next drawing takes up colours that have changed on the root
  // element since.
  return getComputedStyle(document.documentElement).getPropertyValue(name);
}

/** A half or a whole ring, cut into segments. It is drawn anew by `setData` alone. */
export class QVDonutGraphView extends KXView {
  static readonly State = State;
  static readonly Type = Type;
  static readonly LabelSize = LabelSize;

  private __value!: HTMLElement;
  private __label!: HTMLElement;
  private __canvas!: HTMLCanvasElement;
  private __start!: HTMLElement;
  private __end!: HTMLElement;
  private ctx: CanvasRenderingContext2D | null = null;
  private donutState: State = State.NONE;
  private donutType: Type = Type.HALF;
  private isRTL = false;
  private width = 0;
  private lineWidth = 0;
  private selectedLineWidth = 0;

  protected override _generate(): HTMLElement {
    return el(
      'div.half.qv-donut-graph-view',
      el(
        'div.qv-donut-graph-view--graph',
        el(
          'div.qv-donut-graph-view--title',
          (this.__value = el('span.qv-donut-graph-view--value')),
          (this.__label = el('span.qv-donut-graph-view--label')),
        ),
        el('div.qv-donut-graph-view--progress', (this.__canvas = el('canvas'))),
      ),
      el(
        'div.qv-donut-graph-view--labels',
        (this.__start = el('div', el('div.qv-donut-graph-view--value'), el('div.qv-donut-graph-view--label'))),
        (this.__end = el('div', el('div.qv-donut-graph-view--value'), el('div.qv-donut-graph-view--label'))),
      ),
    );
  }

  override init(): void {
    super.init();
    this.ctx = this.__canvas.getContext('2d');
    // Called directly because `setType` does nothing when the type is the one already held.
    this.setTypeClass(this.donutType);
    this.isRTL = services.Localization.locale.isRTL();
    this.toggleLabelDisplay(false);
    // Without a width yet, this would fix both elements at 0 px.
    if (this.width > 0) this.setWidth(this.width);
  }

  override dealloc(): void {
    this.ctx = null;
    super.dealloc();
  }

  setWidth(pixels: number): void {
    // Zero or less keeps the former width, but the measurements are still worked out again, as
    // they also depend on the type. A half ring of 160 gets strokes of 12.5 and 18.75 and a height
    // of 80.
    if (pixels > 0) this.width = pixels;
    this.lineWidth = this.width * STROKE;
    this.selectedLineWidth = this.lineWidth * 1.5;
    for (const { style } of [this.getRootElement(), this.__canvas]) {
      style.width = `${this.width}px`;
      style.height = `${this.getHeight()}px`;
    }
    this.toggleClass(LabelSize.LARGE, this.width >= LARGE_FROM);
  }

  /** Draws a segment for each percentage; the selected one is wider. */
  setData(percentages: readonly number[], selectedIndex?: number): void {
    // Setting the size also resets the context's transform, so the `scale` below starts afresh
    // each time instead of multiplying with the last one. At a pixel ratio of 2, a width of 160
    // gives 320 canvas pixels while the arcs are still reckoned in 160.
    this.__canvas.width = this.width * devicePixelRatio; // which also clears it
    this.__canvas.height = this.getHeight() * devicePixelRatio;
    this.ctx?.scale(devicePixelRatio, devicePixelRatio);
    const sweep = this.donutType === Type.HALF ? Math.PI : 2 * Math.PI;
    // The track comes first, as the segments are painted over it. Canvas angles grow clockwise, so
    // the way from π to 2π leads from the left end over the top to the right.
    this.strokeArc(Math.PI, Math.PI + sweep, this.lineWidth, readColor(BACKGROUND_COLOR));
    let start = this.isRTL ? 0 : Math.PI;
    percentages.forEach((percentage, index) => {
      // Each percentage is a share of the whole sweep and starts where the last one ended. In a
      // half ring 30 runs from π to 1.3π, or from right to left from 0 to -0.3π, which needs the
      // arc drawn anticlockwise.
      const end = start + ((this.isRTL ? -1 : 1) * sweep * percentage) / 100;
      const lineWidth = index === selectedIndex ? this.selectedLineWidth : this.lineWidth;
      this.strokeArc(start, end, lineWidth, this.getColor(index), this.isRTL);
      start = end;
    });
  }

  getColor(index: number): string {
    // The state wins over the index. Without one the six colours repeat, so segment 6 looks like
    // segment 0.
    return readColor(stateColors[this.donutState] ?? COLORS[index % COLORS.length] ?? '');
  }

  setLabel(label: string, value: string): void {
    this.__label.textContent = label;
    this.__value.textContent = value;
  }

  toggleLabelDisplay(on: boolean): void {
    this.toggleClass('has-labels', on);
  }

  setStartLabel(label: string, value: string): void {
    this.__start.children[0]!.textContent = value;
    this.__start.children[1]!.textContent = label;
  }

  setEndLabel(label: string, value: string): void {
    this.__end.children[0]!.textContent = value;
    this.__end.children[1]!.textContent = label;
  }

  setState(state: State): void {
    if (state === this.donutState) return;
    this.removeClass(Object.values(State).join(' '));
    this.addClass(state);
    this.donutState = state;
  }

  setType(type: Type): void {
    if (type !== this.donutType) this.setTypeClass(type);
  }

  setTypeClass(type: Type): void {
    this.donutType = type;
    this.removeClass(Object.values(Type).join(' '));
    this.addClass(type);
  }

  private getHeight(): number {
    return this.donutType === Type.HALF ? this.width / 2 : this.width;
  }

  private strokeArc(start: number, end: number, lineWidth: number, color: string, anticlockwise = false): void {
    if (!this.ctx || this.width === 0) return;
    const centreY = this.width / 2; // of half a ring that is its lower edge
    // Reckoned with the wider stroke for all arcs, so that they share one middle line and the
    // selected one just touches the edge: at 160 it is 70.625, and 70.625 + 9.375 = 80.
    const radius = (this.width - this.selectedLineWidth) / 2;
    this.ctx.beginPath();
    this.ctx.arc(this.width / 2, centreY, radius, start, end, anticlockwise);
    this.ctx.lineWidth = lineWidth;
    this.ctx.strokeStyle = color;
    this.ctx.stroke();
  }
}
