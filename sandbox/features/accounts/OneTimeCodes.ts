import { randomInt, randomUUID } from 'node:crypto';

import type { Clock } from '../../clock.ts';
import { minuteMs } from '../../clock.ts';

const lifetime = 10 * minuteMs;
const minimumInterval = minuteMs;
/** After this many wrong codes, the sandbox treats the code as expired. The real back end may have another limit. */
const maxMistakes = 5;

const createRandomCode = () => String(randomInt(1_000_000)).padStart(6, '0');

export type SentCode<ConfirmedData = unknown> = {
  /** Identifies the code. The app sends this token together with the code that the patient enters. */
  verifytoken: string;
  /** The mobile number or e-mail address that the code was sent to. */
  contact: string;
  /**
   * Distinguishes codes for the same contact that must be valid at the same time. For example, a patient can add two
   * patient records with the same mobile number.
   */
  requestKey: string;
  code: string;
  sentAt: number;
  mistakes: number;
  /** What the patient confirms with the code, such as the account to which the patient signs in. */
  confirmedData: ConfirmedData;
};

/** Sends and checks one-time codes of one type, such as sign-in codes. */
export class OneTimeCodes<ConfirmedData> {
  private sentCodes: SentCode<ConfirmedData>[] = [];
  private readonly clock: Clock;
  private readonly deliver: (newCode: SentCode) => void;

  constructor(clock: Clock, deliver: (newCode: SentCode) => void) {
    this.clock = clock;
    this.deliver = deliver;
  }

  /**
   * Returns the code that was sent to the contact within the last minute. If there is one, callers don't send a new
   * code.
   */
  findRecent(contact: string, requestKey = ''): SentCode<ConfirmedData> | undefined {
    return this.sentCodes.find(
      (sentCode) =>
        sentCode.contact === contact &&
        sentCode.requestKey === requestKey &&
        this.clock.now() - sentCode.sentAt < minimumInterval,
    );
  }

  send(
    contact: string,
    confirmedData: ConfirmedData,
    { requestKey = '', code = createRandomCode() } = {},
  ): SentCode<ConfirmedData> {
    const newCode = {
      verifytoken: randomUUID(),
      contact,
      requestKey,
      code,
      sentAt: this.clock.now(),
      mistakes: 0,
      confirmedData,
    };
    const otherCodes = this.sentCodes.filter(
      (sentCode) => sentCode.contact !== contact || sentCode.requestKey !== requestKey,
    );
    this.sentCodes = [...otherCodes, newCode];
    this.deliver(newCode);
    return newCode;
  }

  /**
   * Checks the code that the patient has entered. For a correct code, returns the confirmed data, and makes the code
   * invalid. For any other code, returns what is wrong.
   */
  check(verifytoken: string, code: string): { confirmedData: ConfirmedData } | 'wrong' | 'expired' | 'unknown' {
    const sentCode = this.sentCodes.find((storedCode) => storedCode.verifytoken === verifytoken);
    if (!sentCode) return 'unknown';
    const isTooOld = this.clock.now() - sentCode.sentAt > lifetime;
    if (isTooOld || sentCode.mistakes >= maxMistakes) return 'expired';
    if (sentCode.code !== code) {
      sentCode.mistakes += 1;
      return 'wrong';
    }
    this.sentCodes = this.sentCodes.filter((otherCode) => otherCode !== sentCode);
    return { confirmedData: sentCode.confirmedData };
  }
}
