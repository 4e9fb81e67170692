import { QVItemPlayerCanvasView } from '../../players/QVItemPlayerCanvasView.ts';

/** The picture of a manager's card: put together as a player's, from fewer layers. */
export class QVItemManagerCanvasView extends QVItemPlayerCanvasView {}
