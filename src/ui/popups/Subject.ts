import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
import type { KXView } from '../base/KXView.ts';

/** What a question is about, for the user to see it. */
export interface Subject {
  /** Makes the picture, which goes with the dialog. A card's width is set there. */
  readonly createPicture?: () => KXView;
  readonly name?: string;
  /** What it costs or brings. */
  readonly amount?: number;
  /** Coins, if nothing else. */
  readonly currency?: GameCurrency | undefined;
  /** Stands out below the question. */
  readonly warning?: string;
}
