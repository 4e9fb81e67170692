import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';

/** In whole seconds since the epoch, as the back end gives the times of evolutions. */
export function getNow(): number {
  return Math.round(Date.now() / MS_PER_SECOND);
}
