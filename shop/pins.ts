import { randomInt } from 'node:crypto';
import type { Core } from './core';
import { defineSlice } from './state';

/** What a PIN opens: one asked for to sign in resets no password. */
export type PinPurpose = 'sign-in' | 'password' | 'card';
export type PinVerdict = 'right' | 'wrong' | 'expired';

interface Pin {
  purpose: PinPurpose;
  /** The account or card that it opens. */
  subject: string;
  sentTo: string;
  text: string;
  expiresAt: number;
  triesLeft: number;
}

// The app counts down 90 seconds; the rest is for the way there and back.
const PIN_SECONDS = 100;
const TRIES = 3;
const SENDS = 5;
const SENDS_SECONDS = 15 * 60;

const pinsSlice = defineSlice(
  'pins',
  () => ({ pins: [] as Pin[], sends: [] as { purpose: PinPurpose; subject: string; at: number }[] }),
  { saved: false },
);

/** One-time PINs. There is no phone to send them to: the console and the testers' page show them. */
export class Pins {
  constructor(private readonly shop: Core) {
    shop.testers.add('pins', {
      title: 'One-time PINs',
      tables: {
        pins: {
          label: 'Sent lately',
          rows: () =>
            [...this.record.pins].reverse().map(({ purpose, sentTo, text, expiresAt }) => ({
              pin: text,
              for: purpose,
              sentTo,
              secondsLeft: Math.max(0, Math.round((expiresAt - this.shop.now()) / 1000)),
            })),
        },
      },
    });
  }

  private get record() {
    return this.shop.state.of(pinsSlice);
  }

  /** False when this subject was sent too many of them. */
  send(purpose: PinPurpose, subject: string, sentTo: string): boolean {
    const { record } = this;
    const now = this.shop.now();
    record.sends = record.sends.filter(({ at }) => at > now - SENDS_SECONDS * 1000);
    if (record.sends.filter((send) => send.purpose === purpose && send.subject === subject).length >= SENDS)
      return false;
    record.sends.push({ purpose, subject, at: now });

    const text = String(randomInt(10_000, 100_000));
    const pin: Pin = { purpose, subject, sentTo, text, expiresAt: now + PIN_SECONDS * 1000, triesLeft: TRIES };
    record.pins = [...record.pins.filter((other) => !isFor(other, purpose, subject)), pin].slice(-20);
    console.log(`One-time PIN ${text} (${purpose}) to ${sentTo}`);
    return true;
  }

  /** A right PIN is used up; a PIN that was tried too often counts as expired. */
  check(purpose: PinPurpose, subject: string, text: string): PinVerdict {
    const pin = this.record.pins.find((other) => isFor(other, purpose, subject));
    if (!pin) return 'wrong';
    if (pin.expiresAt <= this.shop.now() || pin.triesLeft === 0) return 'expired';
    if (pin.text !== text.trim()) {
      pin.triesLeft -= 1;
      return 'wrong';
    }
    this.record.pins = this.record.pins.filter((other) => other !== pin);
    return 'right';
  }
}

const isFor = (pin: Pin, purpose: PinPurpose, subject: string) => pin.purpose === purpose && pin.subject === subject;
