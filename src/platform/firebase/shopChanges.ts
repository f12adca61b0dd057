import { outsideUrl } from '../outsideRecords';

/** The shop answers a question without news after 25 s. */
const RETRY_MS = 5000;

interface Watched {
  /** The topic's state that the listener has seen, by the shop's number for it. */
  seen: number;
  onChange: () => void;
}

/** Hears from the local shop that something changed. All listeners share one waiting request: a browser has few. */
class ShopChanges {
  private readonly watched = new Map<string, Set<Watched>>();
  private asking: AbortController | undefined;

  /** Calls back at once and after each change; returns how to stop. */
  watch(topic: string, onChange: () => void): () => void {
    const listener: Watched = { seen: 0, onChange };
    this.watched.set(topic, (this.watched.get(topic) ?? new Set()).add(listener));
    this.askAnew();
    return () => {
      const listeners = this.watched.get(topic);
      listeners?.delete(listener);
      if (listeners?.size === 0) this.watched.delete(topic);
      this.askAnew();
    };
  }

  private askAnew() {
    this.asking?.abort();
    this.asking = undefined;
    const url = outsideUrl('changes');
    if (url && this.watched.size > 0) void this.ask(url, (this.asking = new AbortController()));
  }

  private async ask(url: string, asking: AbortController): Promise<void> {
    while (!asking.signal.aborted) {
      try {
        const seen = [...this.watched].map(([topic, listeners]) => [
          topic,
          Math.min(...[...listeners].map((listener) => listener.seen)),
        ]);
        const reply = await fetch(url, {
          method: 'POST',
          headers: { 'Content-Type': 'application/json' },
          body: JSON.stringify({ seen: Object.fromEntries(seen) }),
          signal: asking.signal,
        });
        if (!reply.ok) throw new Error(`Changes refused with ${reply.status}`);
        const { changed } = (await reply.json()) as { changed: Record<string, number> };
        if (!asking.signal.aborted) this.tell(changed);
      } catch {
        if (!asking.signal.aborted) await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
      }
    }
  }

  private tell(changed: Record<string, number>) {
    for (const [topic, number] of Object.entries(changed)) {
      for (const listener of this.watched.get(topic) ?? []) {
        if (listener.seen === number) continue;
        listener.seen = number;
        listener.onChange();
      }
    }
  }
}

export const shopChanges = new ShopChanges();
