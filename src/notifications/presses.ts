/**
 * The presses on notifications whose links were followed. Phones tell of one press up to three times: to the
 * push service, to the app's own notifications, and as what launched the app.
 */
class Presses {
  /** By id, whether the press led anywhere. */
  private readonly followed = new Map<string, boolean>();
  private waiting: string | undefined;

  /** False when this press was followed before. */
  follow(id: string | undefined, leadsOn = true): boolean {
    if (!id) return true;
    if (this.followed.has(id)) return false;
    this.followed.set(id, leadsOn);
    return true;
  }

  /** The same for the press that launched the app. iOS also tells of it as one that brought the app back. */
  followLaunch(id: string | undefined): boolean {
    if (id && this.followed.get(id) === false) this.followed.delete(id);
    return this.follow(id);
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
