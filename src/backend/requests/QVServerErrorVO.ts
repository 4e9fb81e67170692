import { KXServerErrorVO } from './KXServerErrorVO.ts';

/** An error of the game-mode back end. */
export class QVServerErrorVO extends KXServerErrorVO {}
