import { keyValueStorage } from '@/platform/device/keyValueStorage';

const KEY = '@RecentSearches';
const SHOWN = 3;

/** The texts that the shopper searched for, kept on the phone. */
export class RecentSearches {
  private readonly maxSize = 10;

  async setSearch(text: string): Promise<void> {
    if (!text) return;
    const others = without(await this.stored().catch(() => []), text);
    await store([...others, text].slice(-this.maxSize));
  }

  /** The newest that begin with the prefix, in lower case. */
  async getSearches(prefix: string): Promise<string[]> {
    const texts = await this.stored().catch(() => []);
    return texts
      .map((text) => text.toLowerCase())
      .filter((text) => text.startsWith(prefix.toLowerCase()))
      .slice(-SHOWN)
      .reverse();
  }

  /** Settles with what `getSearches` gives afterwards. Fails, and changes nothing, when the list can't be read. */
  async delete(text: string, prefix: string): Promise<string[]> {
    await store(without(await this.stored(), text));
    return this.getSearches(prefix);
  }

  /** The oldest first. */
  private async stored(): Promise<string[]> {
    const texts: unknown = JSON.parse((await keyValueStorage.getItem(KEY)) ?? '[]');
    if (!Array.isArray(texts)) throw new TypeError('The recent searches are no list');
    return texts.filter((text): text is string => typeof text === 'string');
  }
}

function without(texts: string[], text: string): string[] {
  return texts.filter((other) => other.toLowerCase() !== text.toLowerCase());
}

async function store(texts: string[]): Promise<void> {
  // A search works as well when it isn't remembered.
  await keyValueStorage.setItem(KEY, JSON.stringify(texts)).catch(() => undefined);
}
