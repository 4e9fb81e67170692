import { KXObject } from '../../core/base/KXObject.ts';
import type { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';

export interface PopupOption {
  readonly labelEnum: UIDialogOptions;
  /** Marks the answer that does what a confirmation asks about. */
  readonly primaryActionFlag?: boolean;
  readonly mini?: boolean;
  /** The key of a text that says what the answer does, in place of the option's own. */
  readonly label?: string;
  /** Whether something is gone after it: sold or deleted. */
  readonly isLoss?: boolean;
}

/** A native popup, described by the keys of its texts; its options stand in the order in which they are shown. */
export class QVPopupDTO extends KXObject {
  readonly buttonOptions: readonly (PopupOption & { readonly primaryActionFlag: boolean })[];

  constructor(
    readonly title: string,
    readonly message: string,
    options: readonly PopupOption[],
  ) {
    super();
    this.buttonOptions = options.map((option) => ({ primaryActionFlag: false, ...option }));
  }
}
