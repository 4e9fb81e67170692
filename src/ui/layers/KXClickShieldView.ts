import { hideKeyboard } from '../../core/appMain.ts';
import { services } from '../../registries.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { statusLine } from '../base/announce.ts';
import { el } from '../base/el.ts';
import { EventType } from '../base/EventType.ts';
import type { PressEvent } from '../base/KXResponder.ts';
import { KXTargetActionView } from '../base/KXTargetActionView.ts';
import { getPressPlace } from '../base/pressPlace.ts';
import loader from '../style/marks/loader.svg';
import './KXClickShieldView.css';

export const ClickShieldType = textEnum({
  /** Blocks without a picture. */
  FULL: 'FULL',
  /** Blocks with the loader, while a request runs. */
  LOADING: 'LOADING',
  /** Blocks unseen, while one screen gives way to another. */
  INTERACTION: 'INTERACTION',
});
export type ClickShieldType = EnumValue<typeof ClickShieldType>;

const KEYS = 'keys';

/** With these the user does something on a screen. */
const USES = ['pointerdown', 'keydown'];

const TABS = '.qv-tab-bar-item';
const BACK = '.qv-navigation-button-control:not(.settings-btn)';

/** How long the app waits unseen, in ms. */
const QUIET_TIME = 400;

/** What follows within so many ms is the next step of the same wait. */
const STEP_PAUSE = 100;

/** Covers the whole page for as long as anyone asks for it: whoever shows a kind hides the same kind once. */
export class KXClickShieldView extends KXTargetActionView {
  static readonly Shield = ClickShieldType;
  static readonly Event = textEnum({
    /** Nobody asks for the shield any more. */
    DISMISSED: 'KXClickShieldView.DISMISSED',
  });

  private shieldCounter = { FULL: 0, LOADING: 0, INTERACTION: 0 };
  private __loader!: HTMLElement;
  private isWaiting = false;
  private waitedSince = 0;
  private waitedUntil = 0;
  private waitTimer = 0;
  private ghostTimer = 0;
  /** The loads with which the shown screen begins: whoever leaves it waits for none of them. */
  private readonly firstLoads = new Set<() => void>();
  /** Whether the user has done something on the shown screen: what loads then may be a deed. */
  private isScreenInUse = true;

  protected override _generate(): HTMLElement {
    return el('div.qv-click-shield', (this.__loader = el('img.loaderIcon', { src: loader, alt: '' })), statusLine);
  }

  override init(): void {
    super.init();
    this.update();
    this.setInteractionState(true);
    for (const name of USES) document.addEventListener(name, this.noteUse, true);
  }

  override dealloc(): void {
    for (const name of USES) document.removeEventListener(name, this.noteUse, true);
    this.setInteractionState(false);
    this.reset();
    super.dealloc();
  }

  showShield(kind: ClickShieldType): void {
    this.shieldCounter[kind] += 1;
    this.update();
  }

  hideShield(kind: ClickShieldType): void {
    if (this.shieldCounter[kind] > 0) this.shieldCounter[kind] -= 1;
    this.update();
    if (!this.isShowing()) this._triggerActions(KXClickShieldView.Event.DISMISSED);
  }

  /** Shows it for a request. Answers what hides it, which may be called again. */
  showLoading(): () => void {
    let isShown = true;
    const hide = () => {
      if (!isShown) return;
      isShown = false;
      this.firstLoads.delete(hide);
      this.hideShield(ClickShieldType.LOADING);
    };
    if (!this.isScreenInUse) this.firstLoads.add(hide);
    this.showShield(ClickShieldType.LOADING);
    return hide;
  }

  /** Another screen is there, of which the user has touched nothing. */
  noteScreen(): void {
    this.isScreenInUse = false;
  }

  /** While a screen loads for the first time, the user can go back; never while something is bought, sold or claimed. */
  canLeave(): boolean {
    return this.shieldCounter.INTERACTION === 0 && this.isFirstLoad();
  }

  /** To be called before the user leaves a screen: nobody waits any longer for what it loads. */
  leaveScreen(): void {
    for (const hide of this.firstLoads) hide();
  }

  /** Whether anyone asks for it or, given a kind, for that kind. */
  isShowing(kind?: ClickShieldType): boolean {
    if (kind) return this.shieldCounter[kind] > 0;
    return Object.values(this.shieldCounter).some((count) => count > 0);
  }

  /** Takes the shield down without regard to those who asked for it; what they hide later changes nothing. */
  reset(): void {
    this.firstLoads.clear();
    this.shieldCounter = { FULL: 0, LOADING: 0, INTERACTION: 0 };
    this.update();
  }

  update(): void {
    const { FULL, LOADING, INTERACTION } = this.shieldCounter;
    this.__loader.style.display = LOADING > 0 ? '' : 'none';
    this.showWaiting(LOADING > 0 || FULL > 0);
    this.toggleClass('showing', this.isShowing());
    this.toggleClass('interaction', INTERACTION > 0 && LOADING === 0 && FULL === 0);
    this._removeListenersByNS(KEYS);
    if (this.isShowing()) this._addListener(EventType.KEYDOWN, document, this.keepKeyFromButton, KEYS);
  }

  protected override _touchStarted(event: PressEvent): void {
    super._touchStarted(event);
    event.preventDefault();
  }

  protected override _touchMoved(event: PressEvent): void {
    super._touchMoved(event);
    hideKeyboard();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    hideKeyboard();
    const wayOut = this.findWayOut(event);
    if (!wayOut) return;
    this.leaveScreen();
    wayOut.click();
  }

  private readonly noteUse = ({ target }: Event): void => {
    this.isScreenInUse ||= !this.getRootElement().contains(target as Node);
  };

  private isFirstLoad(): boolean {
    const { FULL, LOADING } = this.shieldCounter;
    return FULL === 0 && LOADING === this.firstLoads.size;
  }

  /** A tab counts also while the screen of another one is coming in: the last tap says where the user wants to be. */
  private findWayOut(event: PressEvent): HTMLElement | undefined {
    const point = getPressPlace(event);
    if (!point || !this.isFirstLoad()) return undefined;
    const shield = this.getRootElement();
    const below = document.elementsFromPoint(point.clientX, point.clientY).find((element) => !shield.contains(element));
    return below?.closest<HTMLElement>(this.canLeave() ? `${TABS}, ${BACK}` : TABS) ?? undefined;
  }

  /**
   * Where a list stands with the ghosts of its rows, these say that the app waits. Many a screen loads in several steps: the
   * loader stays from one to the next.
   */
  private showWaiting(isWaiting: boolean): void {
    if (isWaiting === this.isWaiting) return;
    this.isWaiting = isWaiting;
    const now = Date.now();
    window.clearTimeout(this.waitTimer);
    window.clearTimeout(this.ghostTimer);
    statusLine.textContent = '';
    if (!isWaiting) {
      this.waitedUntil = now;
      this.endGhosts();
      return;
    }
    if (now - this.waitedUntil > STEP_PAUSE) {
      this.waitedSince = now;
      this.removeClass('dims');
    }
    this.waitTimer = window.setTimeout(
      () => {
        const hasGhosts = Array.from(document.querySelectorAll('.k-ghosts:empty')).some((list) =>
          list.checkVisibility(),
        );
        this.toggleClass('dims', !hasGhosts);
        if (this.isShowing(ClickShieldType.LOADING)) statusLine.textContent = this.getLoadingText();
      },
      Math.max(0, this.waitedSince + QUIET_TIME - now),
    );
  }

  /** A list that hasn't come by now doesn't come: its load has failed. Others may load in several steps. */
  private endGhosts(): void {
    const lists = document.querySelectorAll('.k-ghosts:empty');
    if (lists.length === 0) return;
    this.ghostTimer = window.setTimeout(() => {
      for (const list of lists) list.classList.remove('k-ghosts');
    }, QUIET_TIME);
  }

  /** The first thing that loads are the texts. */
  private getLoadingText(): string {
    return services.Localization?.repository.get('shield.loading') ?? '';
  }

  /** The shield stops fingers and mice, not keys. The platform's own dialogs lie above it. */
  private keepKeyFromButton(event: KeyboardEvent): void {
    const { target } = event;
    if (!(target instanceof HTMLElement) || target.closest('dialog')) return;
    if (target instanceof HTMLButtonElement || target.role === 'button') event.preventDefault();
  }
}
