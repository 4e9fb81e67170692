import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';

/** Opens what there is to know of a squad's chemistry. */
export class QVChemistryButtonControl extends QVImageButtonControl {}
