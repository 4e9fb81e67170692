import { BaseNoResultsView } from './BaseNoResultsView.ts';

/** An empty section of a list. */
export class QVEmptySectionMessageView extends BaseNoResultsView {}
