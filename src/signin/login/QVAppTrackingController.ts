import { KXObject } from '../../core/base/KXObject.ts';

/** Asks for what a platform wants agreed before the game starts. This one wants nothing. */
export class QVAppTrackingController extends KXObject {
  static askForPermission(onAnswered: () => void): void {
    onAnswered();
  }
}
