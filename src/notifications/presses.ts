/**
 * The presses on notifications whose links were followed. Phones tell of one press up to three times: to the
 * push service, to the app's own notifications, and as what launched the app.
 */
class Presses {
  private readonly followed = new Set<string>();
  private waiting: string | undefined;

  /** False when this press was followed before. */
  follow(id: string | undefined): boolean {
    if (!id) return true;
    if (this.followed.has(id)) return false;
    this.followed.add(id);
    return true;
  }

  /** Its link is stored until the app is back in the foreground. False when the press was followed before. */
  wait(id: string | undefined): boolean {
    if (id && this.followed.has(id)) return false;
    this.waiting = id;
    return true;
  }

  followWaiting(): boolean {
    const id = this.waiting;
    this.waiting = undefined;
    return this.follow(id);
  }
}

export const presses = new Presses();
