/*
 * Keeps one entry of health data for each patient record, in a map by record token. `of` and
 * `named` create a missing entry, which starts without a baby book. `require` creates nothing: it
 * accepts an entry only if it is admitted and the account holds its record.
 */
import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

import type {
  DoctorDose,
  DoctorMeasurement,
  ParentDose,
  ParentMeasurement,
  PastConsultation,
  UpcomingDose,
} from '@/modules/healthRecords/schemas';

import { httpError } from '../../errorResponses.ts';
import { formatPhilippineDay } from '../../philippineDays.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { createRecordBook, type PatientRecord } from '../records/RecordBook.ts';

export type Child = {
  record: PatientRecord;
  admitted: boolean;
  measurements: DoctorMeasurement[];
  parentMeasurements: ParentMeasurement[];
  doses: DoctorDose[];
  parentDoses: ParentDose[];
  upcomingDoses: UpcomingDose[];
  visits: PastConsultation[];
  milestones: Record<string, { value: number }>;
};

/**
 * A function rather than a constant, so that no two children share the same arrays.
 */
export const emptyHistory = (): Omit<Child, 'record' | 'admitted'> => ({
  measurements: [],
  parentMeasurements: [],
  doses: [],
  parentDoses: [],
  upcomingDoses: [],
  visits: [],
  milestones: {},
});

export const respond = (call: Context, data?: unknown) => call.json({ result: 1, data });
export const respondRefused = (call: Context) => call.json({ result: -1 });

/**
 * Sorts a copy, so the stored order stays. Entries without a date count as '' and come last.
 */
export const newestFirst = <Entry extends { date?: string }>(entries: Entry[]) =>
  [...entries].sort((a, b) => (b.date ?? '').localeCompare(a.date ?? ''));

/** The children's health records, by the token of the patient record. */
export function childBook(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const records = sandbox.use(createRecordBook);
  const children = new Map<string, Child>();

  function of(record: PatientRecord): Child {
    const child = children.get(record.token) ?? { record, admitted: false, ...emptyHistory() };
    children.set(record.token, child);
    return child;
  }

  return {
    of,

    /** The child that a call names. The call ends here unless it is the account's and has a baby book. */
    require(call: Context, token: unknown = call.req.query('token')): Child {
      const { id } = sessions.require(call);
      const child = children.get(String(token));
      // An unknown token, a child without a baby book and a record of another account all end in
      // the same 404.
      if (child?.admitted && child.record.holders.has(id)) return child;
      throw new HTTPException(404, { message: 'The account has no such baby book.' });
    },

    /** The child in the path of a handle. */
    named(call: Context): Child {
      const record = records.find(call.req.param('token') ?? '');
      if (!record) throw httpError(404, 'There is no such record.');
      return of(record);
    },

    /** The day of a text "MM-DD-YYYY" as "YYYY-MM-DD"; nothing for one that no calendar has. */
    dayIn(sent: unknown): string | undefined {
      // "03-09-2026" becomes "2026-03-09". Text in another format stays as it is, which the next
      // line takes as a failure.
      const day = String(sent).replace(/^(\d\d)-(\d\d)-(\d{4})$/, '$3-$1-$2');
      // "02-30-2026" fails here whether the date is invalid, so that `toJSON` gives null, or rolls
      // over into March.
      return day !== sent && new Date(day).toJSON()?.slice(0, 10) === day ? day : undefined;
    },

    // Compares text, so `day` must be "YYYY-MM-DD". The day of birth and today both count.
    hasLived: ({ record }: Child, day: string) =>
      day >= record.patient.birthdate && day <= formatPhilippineDay(sandbox.clock.now()),
  };
}
