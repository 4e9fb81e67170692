import { KXObject } from '../../core/base/KXObject.ts';

export interface Color {
  readonly r: number;
  readonly g: number;
  readonly b: number;
}

/** What colour the parts of a card have. */
export class QVItemRarityColorMapDTO extends KXObject {
  readonly header: Color;
  readonly name: Color;
  readonly attributeValues: Color;
  readonly footer: Color;
  readonly roroDezovIcon: Color;
  readonly roroDezovText: Color;
  readonly background: Color;
  readonly dividers: Color;
  readonly useLightCrest: boolean;

  /** The indices choose a colour for each part, counted from 1; a colour is a number of three bytes. */
  constructor(colors: readonly number[], indices: readonly number[]) {
    super();
    const choose = (part: number): Color => {
      const color = colors[(indices[part] ?? 0) - 1] ?? 0;
      const isColor = color >= 0 && color <= 0xffffff;
      return isColor ? { r: color >> 16, g: (color >> 8) & 0xff, b: color & 0xff } : { r: 0, g: 0, b: 0 };
    };
    this.header = choose(0);
    this.name = choose(1);
    this.attributeValues = choose(2);
    this.footer = choose(3);
    this.roroDezovIcon = choose(4);
    this.roroDezovText = choose(5);
    this.background = choose(6);
    this.dividers = choose(7);
    this.useLightCrest = Boolean(indices[8]);
  }
}
