/** An address for a custom property. Relative ones would count from the folder of the style sheet that uses it. */
export function toCssUrl(address: string): string {
  return `url("${new URL(address, document.baseURI).href}")`;
}
