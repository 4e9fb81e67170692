import { drawnIcons, filledIcons } from './iconShapes.ts';

export type IconName = keyof typeof filledIcons | keyof typeof drawnIcons;

/** An icon in the text's colour, 24 px unless the style sheet sets `--icon-size`. */
export function icon(name: IconName): HTMLElement {
  const element = document.createElement('i');
  element.className = 'k-icon';
  element.style.setProperty('--icon', `var(--icon-${name})`);
  element.ariaHidden = 'true';
  return element;
}

function toImage(content: string): string {
  const image = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256">${content}</svg>`;
  return `url("data:image/svg+xml,${encodeURIComponent(image)}")`;
}

/** Gives the style sheets every icon as `var(--icon-<name>)`, an image to use as a mask. */
export function publishIcons(): void {
  const images = [
    ...Object.entries(filledIcons).map(([name, path]) => [name, toImage(`<path d="${path}"/>`)]),
    ...Object.entries(drawnIcons).map(([name, path]) => {
      const pen = `fill="none" stroke="#000" stroke-width="${name.endsWith('bold') ? 24 : 16}"`;
      return [name, toImage(`<path d="${path}" ${pen} stroke-linecap="round" stroke-linejoin="round"/>`)];
    }),
  ];
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(`:root { ${images.map(([name, image]) => `--icon-${name}: ${image};`).join(' ')} }`);
  document.adoptedStyleSheets = [...document.adoptedStyleSheets, sheet];
}
