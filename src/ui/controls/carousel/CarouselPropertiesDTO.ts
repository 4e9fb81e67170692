import { KXObject } from '../../../core/base/KXObject.ts';
import { localize } from '../../../core/texts/localize.ts';
import { services } from '../../../registries.ts';

/** How a carousel looks and moves. */
export class CarouselPropertiesDTO extends KXObject {
  /** A dot for every position. */
  nav = false;
  navPosition: 'top' | 'bottom' = 'bottom';
  /** Previous and next controls: the elements given here, else the carousel's own where they have texts. */
  controls = true;
  prevButton: HTMLElement | undefined;
  nextButton: HTMLElement | undefined;
  controlsText: readonly [previous: string, next: string] = ['', ''];
  /** What screen readers call the given controls. */
  controlNames: readonly [previous: string, next: string] = [localize('label.prev'), localize('label.next')];
  loop = false;
  textDirection = services.Localization.locale.direction;
  touch = true;
  mouseDrag = true;
  /** A tap on a slide goes there, unless something on the slide takes it. */
  slidesRespond = false;
  startIndex = 0;
  /** The duration of a move, in ms. */
  speed = 300;
  autoplay = false;
  /** The time between two moves, in ms. */
  autoplaySpeed = 5000;
  /** The control that starts and stops the autoplay is there when it has texts. */
  autoplayText: readonly [start: string, stop: string] = ['', ''];
  /** Slides that show at once; a move always goes on by one. */
  items = 1;
  /** The element whose children are the slides, or its selector. */
  container: HTMLElement | string = '.slider';
  /** Ignores moves that are asked for during a move. */
  preventActionWhenRunning = false;
}
