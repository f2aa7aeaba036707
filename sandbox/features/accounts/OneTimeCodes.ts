import { randomInt, randomUUID } from 'node:crypto';

import type { Clock } from '../../clock.ts';
import { minuteMs } from '../../clock.ts';

const lifetime = 10 * minuteMs;
const minimumInterval = minuteMs;
const maxMistakes = 5;

const createRandomCode = () => String(randomInt(1_000_000)).padStart(6, '0');

export type SentCode<Purpose = unknown> = {
  /** Identifies the code. The app sends this token together with the code that the patient enters. */
  verifytoken: string;
  /** The mobile number or e-mail address that the code was sent to. */
  contact: string;
  /**
   * Distinguishes codes for the same contact that must be valid at the same time. For example, an account can claim two
   * patient records with the same mobile number.
   */
  requestKey: string;
  code: string;
  sentAt: number;
  mistakes: number;
  /** What the code confirms, such as a sign-in to an account. */
  purpose: Purpose;
};

/**
 * Sends and checks one-time codes of one type, such as sign-in codes. A new code makes the contact's previous code
 * invalid, unless the two codes have different `requestKey`s.
 */
export class OneTimeCodes<Purpose> {
  private sentCodes: SentCode<Purpose>[] = [];
  private readonly clock: Clock;
  private readonly deliver: (newCode: SentCode) => void;

  constructor(clock: Clock, deliver: (newCode: SentCode) => void) {
    this.clock = clock;
    this.deliver = deliver;
  }

  /**
   * If a code was sent to the contact within the last minute, returns this code. Until the minute is over, the contact
   * gets no other code.
   */
  findRecent(contact: string, requestKey = ''): SentCode<Purpose> | undefined {
    return this.sentCodes.find(
      (sentCode) =>
        sentCode.contact === contact &&
        sentCode.requestKey === requestKey &&
        this.clock.now() - sentCode.sentAt < minimumInterval,
    );
  }

  send(contact: string, purpose: Purpose, { requestKey = '', code = createRandomCode() } = {}): SentCode<Purpose> {
    const newCode = {
      verifytoken: randomUUID(),
      contact,
      requestKey,
      code,
      sentAt: this.clock.now(),
      mistakes: 0,
      purpose,
    };
    const otherCodes = this.sentCodes.filter(
      (sentCode) => sentCode.contact !== contact || sentCode.requestKey !== requestKey,
    );
    this.sentCodes = [...otherCodes, newCode];
    this.deliver(newCode);
    return newCode;
  }

  /**
   * Checks the code that the patient has entered. Returns the purpose of a correct code, which then becomes invalid.
   * Otherwise, returns what is wrong.
   */
  check(verifytoken: string, code: string): { purpose: Purpose } | 'wrong' | 'expired' | 'unknown' {
    const sentCode = this.sentCodes.find((storedCode) => storedCode.verifytoken === verifytoken);
    if (!sentCode) return 'unknown';
    const isTooOld = this.clock.now() - sentCode.sentAt > lifetime;
    if (isTooOld || sentCode.mistakes >= maxMistakes) return 'expired';
    if (sentCode.code !== code) {
      sentCode.mistakes += 1;
      return 'wrong';
    }
    this.sentCodes = this.sentCodes.filter((otherCode) => otherCode !== sentCode);
    return { purpose: sentCode.purpose };
  }
}
