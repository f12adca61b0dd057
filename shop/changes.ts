const LONGEST_WAIT_MS = 25_000;

type Seen = Readonly<Record<string, number>>;

/** Tells waiting apps that a topic changed: a list of documents, or the messages for a device. */
export class Changes {
  /** Also the state of topics that nobody touched: after a restart of the shop every topic counts as changed. */
  private latest = Date.now();
  private readonly first = this.latest;
  private readonly topics = new Map<string, number>();
  private readonly waiting = new Set<() => void>();

  touch(topic: string): void {
    this.topics.set(topic, ++this.latest);
    for (const wake of this.waiting) wake();
  }

  /** Answers when a topic is no longer as the app has seen it, or after a while with nothing. */
  async since(seen: Seen, gone: AbortSignal): Promise<Seen> {
    const until = Date.now() + LONGEST_WAIT_MS;
    for (;;) {
      const now = Object.keys(seen).map((topic) => [topic, this.topics.get(topic) ?? this.first] as const);
      const changed = now.filter(([topic, number]) => seen[topic] !== number);
      const left = until - Date.now();
      if (changed.length > 0 || left <= 0 || gone.aborted) return Object.fromEntries(changed);
      await this.nextTouch(left, gone);
    }
  }

  private nextTouch(longest: number, gone: AbortSignal): Promise<void> {
    return new Promise((resolve) => {
      const wake = () => {
        clearTimeout(timer);
        this.waiting.delete(wake);
        gone.removeEventListener('abort', wake);
        resolve();
      };
      const timer = setTimeout(wake, longest);
      this.waiting.add(wake);
      gone.addEventListener('abort', wake);
    });
  }
}
