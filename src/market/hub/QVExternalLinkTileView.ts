import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';

/** A tile with a text whose links lead out of the app. */
export class QVExternalLinkTileView extends QVTileView {}
