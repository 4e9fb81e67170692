import { KXObject } from '../../../core/base/KXObject.ts';

/** The awards that the user has chosen for a level. It goes to the back end as it is, so it must hold nothing else. */
export class QVAcademyAwardSelectionDTO extends KXObject {
  constructor(
    readonly level: number,
    readonly awardIndex: number,
  ) {
    super();
  }
}
