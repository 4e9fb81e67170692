import type { KXViewController } from '../base/KXViewController.ts';
import { ClickShieldType } from '../layers/KXClickShieldView.ts';
import { gClickShield } from '../layers/shields.ts';
import { keepScrolling, restoreScrolling } from './scrollPositions.ts';

const SETTLING_TIME = 300;

interface ScreenChange {
  /** Lets the former screen fade out. */
  readonly animated: boolean;
  /** Puts the next screen's view into the page. */
  readonly place: () => void;
  /** The screen that the container means to show: none any more when it has been torn down. */
  readonly getWanted: () => KXViewController | undefined;
  /** Moves the focus to what names the next screen, so that screen readers say it. */
  readonly announce?: () => void;
}

/**
 * Gives a screen's place to another, in the order of calls on which screens rely. Any of these calls may bring yet another
 * screen or tear down the container, so each step looks what is still wanted.
 */
export function changeScreen(
  former: KXViewController | undefined,
  next: KXViewController,
  { animated, place, getWanted, announce }: ScreenChange,
): void {
  const view = next.getView();
  if (former) {
    former.viewWillDisappear();
    keepScrolling(former.getView());
    former.getView().removeFromSuperview(animated);
  }
  if (getWanted() === next) next.viewWillAppear();
  if (getWanted() === next) {
    view.removeFromSuperview(); // it may still be fading out
    place();
    restoreScrolling(view);
  }
  if (!getWanted()) return;
  former?.viewDidDisappear();
  if (getWanted() === next) next.viewDidAppear();
  const hasFocus = view.getRootElement().contains(document.activeElement); // it has taken it, or has got it back
  if (getWanted() === next && !hasFocus) announce?.();
}

/** Blocks input during the change and a little longer: taps meant for the former screen must not hit the next one. */
export function changeUnderShield(change: () => void): void {
  const shield = gClickShield;
  shield.showShield(ClickShieldType.INTERACTION);
  shield.noteScreen();
  try {
    change();
  } finally {
    window.setTimeout(() => shield.hideShield(ClickShieldType.INTERACTION), SETTLING_TIME);
  }
}
