/** Scrolls as a finger does: the page has heard of it when the user goes on. */
export async function scrollTo(list: Element, top: number): Promise<void> {
  const heard = new Promise((resolve) => list.addEventListener('scroll', resolve, { once: true }));
  list.scrollTop = top;
  await heard;
}
