import { ValueUtils } from '../../core/utils/ValueUtils.ts';

export type TokenPayload = Readonly<Record<string, unknown>>;

/** What a token of the identity platform says, or nothing when it can't be read. */
export function parseTokenPayload(token: string): TokenPayload | null {
  const segments = token.split('.');
  if (segments.length !== 3) return null;
  try {
    const binary = atob((segments[1] as string).replaceAll('-', '+').replaceAll('_', '/'));
    const bytes = Uint8Array.from(binary, (character) => character.charCodeAt(0));
    const payload: unknown = JSON.parse(new TextDecoder().decode(bytes));
    return ValueUtils.isObject(payload) ? payload : null;
  } catch (error) {
    // Only the kind of failure: its message may quote the token.
    console.warn('Failed to parse token payload:', (error as Error).name);
    return null;
  }
}
