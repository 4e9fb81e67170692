import { QVTierProgressBarView } from './QVTierProgressBarView.ts';

/** The piece of the season's track that leads to a level. */
export class JWMetaTierProgressBarView extends QVTierProgressBarView {}
