import { KXServerErrorVO } from './KXServerErrorVO.ts';

/** An error of the season's back end. */
export class JWServerErrorVO extends KXServerErrorVO {}
