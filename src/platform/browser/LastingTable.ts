const VALUES = 'values';

function openDatabase(name: string): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(name);
    request.addEventListener('upgradeneeded', () => request.result.createObjectStore(VALUES));
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', () => reject(request.error as DOMException));
  });
}

/** Values that last over a reload, out of reach of the app, which clears the web view's own storage at times. */
export class LastingTable<Value> {
  private database?: Promise<IDBDatabase>;

  constructor(private readonly name: string) {}

  get(key: string): Promise<Value | undefined> {
    return this.run('readonly', (values) => values.get(key) as IDBRequest<Value | undefined>);
  }

  /** The value under the key, made at the first call. Where there is no room to keep it, it lasts as long as the page. */
  async getOrMake(key: string, make: () => Value | Promise<Value>): Promise<Value> {
    const warn = (error: unknown) => console.warn(`The browser keeps nothing in "${this.name}"`, error);
    const known = await this.get(key).catch(warn);
    if (known !== undefined) return known;
    const value = await make();
    await this.set(key, value).catch(warn);
    return value;
  }

  async set(key: string, value: Value): Promise<void> {
    await this.run('readwrite', (values) => values.put(value, key));
  }

  async remove(key: string): Promise<void> {
    await this.run('readwrite', (values) => values.delete(key));
  }

  keys(): Promise<string[]> {
    return this.run('readonly', (values) => values.getAllKeys() as IDBRequest<string[]>);
  }

  private async run<Result>(
    mode: IDBTransactionMode,
    action: (values: IDBObjectStore) => IDBRequest<Result>,
  ): Promise<Result> {
    this.database ??= openDatabase(this.name);
    const transaction = (await this.database).transaction(VALUES, mode);
    const request = action(transaction.objectStore(VALUES));
    return new Promise((resolve, reject) => {
      transaction.addEventListener('complete', () => resolve(request.result));
      transaction.addEventListener('abort', () => reject(transaction.error as DOMException));
    });
  }
}
