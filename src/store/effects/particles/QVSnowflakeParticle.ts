/*
 * Adds nothing to QVParticle, which draws it as a filled circle.
 */
import { QVParticle } from './QVParticle.ts';

export class QVSnowflakeParticle extends QVParticle {}
