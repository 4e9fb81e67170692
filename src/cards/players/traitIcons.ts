/** The sign of a play style: a shape without colours, for masks and silhouettes. */
export function getTraitIconUri(traitId: number): string {
  return `images/traits/icontrait${traitId}.png`;
}
