import { KXObject } from '../../../core/base/KXObject.ts';
import { TextUtils } from '../../../core/utils/TextUtils.ts';
import { ItemIdMask } from '../../../items/enums/itemEnums.ts';
import type { QVStaticPlayerDataDTO } from '../../../items/players/QVStaticPlayerDataDTO.ts';

/** Finds players by the beginnings of their names' words. The best players come first. */
export class QVPlayerSearchEngine extends KXObject {
  private entries: QVStaticPlayerDataDTO[];
  /** The words of the entries' names, from the first search on. */
  private names: string[][] | undefined;

  constructor(players: readonly QVStaticPlayerDataDTO[]) {
    super();
    // Special versions of a player have ids of their own, beyond the mask.
    this.entries = players.filter(({ id }) => (id & ItemIdMask.DATABASE) === id).sort(this.sortByRating);
  }

  override dealloc(): void {
    this.entries = [];
    this.names = undefined;
    super.dealloc();
  }

  getEntriesForString(query: string, limit = 10): QVStaticPlayerDataDTO[] {
    const found: QVStaticPlayerDataDTO[] = [];
    if (query === '') return found;
    const words = this.strToArr(query);
    this.names ??= this.entries.map(({ name }) => this.strToArr(name));
    for (const [index, player] of this.entries.entries()) {
      if (found.length >= limit) break;
      if (this.search(this.names[index] ?? [], words)) found.push(player);
    }
    return found;
  }

  /** Whether each word of the query begins a word of the name, and no two of them the same one. */
  search(name: readonly string[], query: readonly string[]): boolean {
    const left = [...name];
    for (const word of query) {
      if (word === '') return true; // what follows two blanks doesn't count
      const index = left.findIndex((other) => other.startsWith(word));
      if (index === -1) return false;
      left.splice(index, 1);
    }
    return true;
  }

  /** The words without accents and capitals. */
  strToArr(text: string): string[] {
    return TextUtils.stripSpecialCharacters(text).trim().toLowerCase().split(' ');
  }

  sortByRating(a: QVStaticPlayerDataDTO, b: QVStaticPlayerDataDTO): number {
    return b.rating - a.rating || b.id - a.id;
  }
}
