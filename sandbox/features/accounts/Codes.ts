import { randomInt, randomUUID } from 'node:crypto';

import type { Clock } from '../../clock.ts';
import { minute } from '../../clock.ts';

const lifetime = 10 * minute;
const waitBetween = minute;
const allowedMistakes = 5;

const randomCode = () => String(randomInt(1_000_000)).padStart(6, '0');

/** A one-time code on its way to somebody, and what it is for. */
export type SentCode<Purpose = unknown> = {
  verifytoken: string;
  /** A mobile number or an e-mail address. */
  to: string;
  /** What sets it apart from other codes of its kind to the same contact. */
  about: string;
  code: string;
  sentAt: number;
  mistakes: number;
  purpose: Purpose;
};

/** The one-time codes of one kind, as for signing in. A newer code for the same thing ends the one before. */
export class Codes<Purpose> {
  private sent: SentCode<Purpose>[] = [];
  private readonly clock: Clock;
  private readonly deliver: (code: SentCode) => void;

  constructor(clock: Clock, deliver: (code: SentCode) => void) {
    this.clock = clock;
    this.deliver = deliver;
  }

  /** The code that went to this contact within the last minute; until then no other one is sent. */
  recent(to: string, about = ''): SentCode<Purpose> | undefined {
    return this.sent.find(
      (code) => code.to === to && code.about === about && this.clock.now() - code.sentAt < waitBetween,
    );
  }

  send(to: string, purpose: Purpose, { about = '', code = randomCode() } = {}): SentCode<Purpose> {
    const sent = { verifytoken: randomUUID(), to, about, code, sentAt: this.clock.now(), mistakes: 0, purpose };
    this.sent = [...this.sent.filter((former) => former.to !== to || former.about !== about), sent];
    this.deliver(sent);
    return sent;
  }

  /** The purpose of the code if it is right, which uses it up; else whether it was wrong or comes too late. */
  check(verifytoken: string, code: string): { purpose: Purpose } | 'wrong' | 'expired' | 'unknown' {
    const sent = this.sent.find((known) => known.verifytoken === verifytoken);
    if (!sent) return 'unknown';
    if (sent.mistakes >= allowedMistakes || this.clock.now() - sent.sentAt > lifetime) return 'expired';
    if (sent.code !== code) {
      sent.mistakes += 1;
      return 'wrong';
    }
    this.sent = this.sent.filter((known) => known !== sent);
    return { purpose: sent.purpose };
  }
}
