export type UrlValue = string | number | boolean | readonly (string | number)[] | null | undefined;

const imageExtensions = ['png', 'gif', 'jpg', 'jpeg'];

/** Addresses and their queries. */
export class HttpUtils {
  /** The query text of named values, with its "?"; absent values are left out. The back ends read the values unencoded. */
  static generateUrlParams(values?: Readonly<Record<string, UrlValue>>): string {
    const pairs = Object.entries(values ?? {})
      .filter(([, value]) => value !== undefined && value !== null)
      .map(([name, value]) => `${name}=${String(value)}`);
    return pairs.length > 0 ? `?${pairs.join('&')}` : '';
  }

  static urlHasImage(url: string): boolean {
    return imageExtensions.some((extension) => this.urlHasFile(url, extension));
  }

  static urlHasFile(url: string, extension: string): boolean {
    return url.toLowerCase().endsWith(`.${extension}`);
  }
}
