import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { JW_CLUB_MEMBER_MAX } from '../../core/constants/appConstants.ts';
import { el } from '../base/el.ts';
import type { KXView } from '../base/KXView.ts';
import { KXImageView } from '../controls/images/KXImageView.ts';
import { BarView } from './BarView.ts';
import './QVNavigationBarView.css';

const Style = textEnum({
  DEFAULT: '',
  LANDSCAPE: 'navbar-style-landscape',
  /** For the stack beside a list. */
  SECONDARY: 'navbar-style-secondary',
});
export type NavigationBarStyle = EnumValue<typeof Style>;

const SECONDARY_BUTTON = 'btn-navigation-secondary';

/** The picture of the badge for those who have been there since the first years. */
export const FOUNDER_BADGE = 'images/entitlements/FounderYear1-4.png';

/** The picture of the badge for members of the maker's club. */
export function getClubOwnerBadge(year: number): string {
  return `images/entitlements/ClubYear${year > JW_CLUB_MEMBER_MAX ? 0 : year}.png`;
}

let pen: CanvasRenderingContext2D | undefined;
let penFont = '';

/** Writes in a title's letters, once the style sheets say which these are. */
function getPen(): CanvasRenderingContext2D {
  pen ??= document.createElement('canvas').getContext('2d')!;
  if (!penFont) {
    penFont = getComputedStyle(document.documentElement).getPropertyValue('--t1');
    pen.font = penFont;
  }
  return pen;
}

/** How wide a title is, in widths of its letters' "0": the style sheet's `ch`, which grows with large print. */
function measure(text: string): number {
  return getPen().measureText(text).width / getPen().measureText('0').width;
}

/** The bar on top of a navigation stack. Its buttons belong to whoever sets them. */
export class QVNavigationBarView extends BarView {
  static readonly Style = Style;

  protected currentStyle: NavigationBarStyle = Style.DEFAULT;
  protected override visible: boolean | undefined = true;
  protected primaryButton: KXView | undefined;
  protected secondaryButton: KXView | undefined;
  protected entitlementBadge: KXImageView | undefined;
  protected __title!: HTMLElement;
  private __header!: HTMLElement;
  private leftContainer!: HTMLElement;
  private rightContainer!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'header.qv-navigation-bar-view',
      (this.leftContainer = el('div.view-navbar-left')),
      (this.__title = el('h1.title', { tabIndex: -1 }, (this.__header = el('span')))),
      (this.rightContainer = el('div.view-navbar-right')),
    );
  }

  override dealloc(): void {
    this.setButtons(undefined, undefined);
    this.entitlementBadge?.dealloc();
    this.entitlementBadge = undefined;
    super.dealloc();
  }

  setHeader(text: string): void {
    this.__header.textContent = text;
    this.measureHeader();
    // The first title is there before its letters are. Those that stand in for them have another "0".
    const { font } = getPen();
    if (!document.fonts.check(font)) void document.fonts.load(font).then(() => this.measureHeader());
  }

  focusTitle(): void {
    this.__title.focus({ preventScroll: true });
  }

  setStyle(style: NavigationBarStyle): void {
    this.removeClass(this.currentStyle);
    this.addClass(style);
    this.currentStyle = style;
  }

  /** The button enters the page with the next `layoutSubviews`. */
  setPrimaryButton(button: KXView | undefined): void {
    if (button === this.primaryButton) return;
    this.primaryButton?.removeFromSuperview();
    if (button) this.addSubview(button, this.leftContainer);
    this.primaryButton = button;
  }

  setSecondaryButton(button: KXView | undefined): void {
    if (button === this.secondaryButton) return;
    this.secondaryButton?.removeFromSuperview();
    this.secondaryButton?.removeClass(SECONDARY_BUTTON);
    button?.addClass(SECONDARY_BUTTON);
    if (button) this.addSubview(button, this.rightContainer);
    this.secondaryButton = button;
  }

  /** The button that the bar has on every screen, whatever else a screen brings: always in the same place, at the end. */
  setCommonButton(button: KXView): void {
    button.addClass('view-navbar-common');
    this.addSubview(button);
  }

  setButtons(left: KXView | undefined, right: KXView | undefined): void {
    this.setPrimaryButton(left);
    this.setSecondaryButton(right);
    this.layoutSubviews();
  }

  setMobileEntitlementBadge(address: string): void {
    if (!this.entitlementBadge) {
      this.entitlementBadge = new KXImageView();
      this.entitlementBadge.addClass('view-navbar-entitlement-badge');
      this.addSubview(this.entitlementBadge, this.rightContainer);
    }
    this.entitlementBadge.src = address;
    this.entitlementBadge.setDisplay(true);
  }

  setMobileFounder1to4Badge(): void {
    this.setMobileEntitlementBadge(FOUNDER_BADGE);
  }

  setMobileClubOwnerBadge(year: number): void {
    this.setMobileEntitlementBadge(getClubOwnerBadge(year));
  }

  hideEntitlementBadge(): void {
    this.entitlementBadge?.setDisplay(false);
  }

  private measureHeader(): void {
    const text = this.__header.textContent;
    this.__title.style.setProperty('--width', String(measure(text)));
    this.__title.style.setProperty('--word', String(Math.max(...text.split(/\s+/).map(measure))));
  }
}
