import { QVTierProgressBarView } from '../../../../objectives/screens/season/track/QVTierProgressBarView.ts';

/** The piece of a game mode's track that leads to one of its prizes. */
export class QVGameModesTierProgressBarView extends QVTierProgressBarView {}
