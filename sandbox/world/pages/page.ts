/** Text as it may stand in markup and in quoted attributes. */
export function escape(text: string): string {
  // Works in a single pass, so the ampersands that it puts in aren't replaced again. Each match
  // becomes a numeric reference; a double quote, code 34, turns into &#34;. An apostrophe stays as
  // it is, so attributes have to use double quotes. Text must come through here only once, or the
  // references themselves would show.
  return text.replace(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`);
}

/**
 * Drawn for the 14 by 16 viewBox below. The style shows it at 49 by 56, 3.5 times as large both
 * ways, so the sizes belong together.
 */
const MARK = 'M0 0H5V16H0ZM5.6 8A8 8 0 0 1 13.6 0 8 8 0 0 1 5.6 8ZM5.6 8A8 8 0 0 1 13.6 16 8 8 0 0 1 5.6 8Z';

/** A page of the maker's, in the app's own look. */
export function page(title: string, content: string): string {
  // Only the title is escaped here. The content goes in as markup, so callers escape the texts
  // inside it themselves.
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
<meta name="theme-color" content="#081411">
<title>${escape(title)}</title>
<style>
  @font-face { font-family: 'Sofia Sans'; src: url('/fonts/sofia-sans-latin.woff2'); font-weight: 1 1000 }
  @font-face { font-family: 'Sofia Sans Condensed'; src: url('/fonts/sofia-sans-condensed-latin.woff2'); font-weight: 1 1000 }
  :root { color-scheme: dark; font: 450 15px/21px 'Sofia Sans', system-ui, sans-serif; background: #081411; color: #f5f2e9 }
  * { box-sizing: border-box }
  body { max-width: 440px; min-height: 100dvh; margin: auto; padding: 40px 16px 28px }
  .mark { display: block; width: 49px; height: 56px; margin-bottom: 28px }
  h1 { margin: 0 0 4px; font: 800 34px/36px 'Sofia Sans Condensed', 'Sofia Sans', system-ui, sans-serif }
  p { margin: 0; color: #b7c6bd }
  ul { margin: 28px 0 0; padding: 0; overflow: hidden; list-style: none; background: #12271f; border-radius: 14px 32px 14px 14px }
  li + li { border-top: 1px solid #28453a }
  a { display: flex; gap: 14px; align-items: center; min-height: 72px; padding: 12px 16px; color: inherit; text-decoration: none }
  a:active { background: #1c372d }
  a:focus-visible { outline: 2px solid #ffa9bc; outline-offset: -2px }
  img { flex: none; width: 44px; height: 44px }
  b { display: block; font: 700 20px/24px 'Sofia Sans Condensed', 'Sofia Sans', system-ui, sans-serif }
  small { display: block; font-size: 13px; line-height: 17px; color: #8fa398 }
</style>
<svg class="mark" viewBox="0 0 14 16" role="img" aria-label="Kvaro"><path fill="#ffa9bc" d="${MARK}"/></svg>
${content}
</html>`;
}
