import { textEnum } from '../../core/base/enums.ts';

/** What the user does on the screen with the offered players. */
export const PlayerPicksEvent = textEnum({
  BACK: 'QVPlayerPicksView.Event.BACK',
  /** Comes with the `item`. */
  CANCEL_SELECTION: 'QVPlayerPicksView.Event.CANCEL_SELECTION',
  /** Comes with the `index` of the player in front. */
  CAROUSEL_SCROLLED: 'QVPlayerPicksView.Event.CAROUSEL_SCROLLED',
  CONFIRM_PICK: 'QVPlayerPicksView.Event.CONFIRM_PICK',
  CONTINUE: 'QVPlayerPicksView.Event.CONTINUE',
  EXIT: 'QVPlayerPicksView.Event.EXIT',
  SELECT_CURRENT_PICK: 'QVPlayerPicksView.Event.SELECT_CURRENT_PICK',
});
