/**
 * The heights of windows, in px, at which screens change. Style sheets have them as numbers, as their queries know no variables:
 *
 * - up to 480: a phone on its side
 * - below 590: a small phone, or half a window
 * - below 700: a phone of middling height
 * - from 740: a phone with room to spare
 */
export const LOW_HEIGHT = 480;
export const ROOMY_HEIGHT = 740;
