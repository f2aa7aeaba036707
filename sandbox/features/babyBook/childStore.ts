import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

import type {
  BookedDose,
  DoctorDose,
  DoctorMeasurement,
  ParentEnteredDose,
  ParentEnteredMeasurement,
  PastConsultation,
} from '@/modules/healthRecords/schemas';

import { httpError } from '../../errorResponses.ts';
import { formatPhilippineDay } from '../../philippineDays.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { type PatientRecord, recordStoreFeature } from '../records/RecordStore.ts';

/** The health data of a child at one doctor. Tests can read all fields except `patientRecord` from the sandbox. */
export type Child = {
  patientRecord: PatientRecord;
  /** Whether the child has a baby book, so that the parents can see and add health data. */
  admitted: boolean;
  measurements: DoctorMeasurement[];
  parentMeasurements: ParentEnteredMeasurement[];
  doses: DoctorDose[];
  parentDoses: ParentEnteredDose[];
  upcomingDoses: BookedDose[];
  visits: PastConsultation[];
  /** Milestones by id. A value of 1 means that the child has reached the milestone. */
  milestones: Record<string, { value: number }>;
};

export const createEmptyHealthData = (): Omit<Child, 'patientRecord' | 'admitted'> => ({
  measurements: [],
  parentMeasurements: [],
  doses: [],
  parentDoses: [],
  upcomingDoses: [],
  visits: [],
  milestones: {},
});

export const respondWithData = (context: Context, data?: unknown) => context.json({ result: 1, data });
export const respondRejected = (context: Context) => context.json({ result: -1 });

export const sortNewestFirst = <Item extends { date?: string }>(items: Item[]) =>
  [...items].sort((a, b) => (b.date ?? '').localeCompare(a.date ?? ''));

export function childStoreFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const recordStore = sandbox.getFeature(recordStoreFeature);
  /** Children by the token of their patient record. */
  const children = new Map<string, Child>();

  function getOrCreateChild(patientRecord: PatientRecord): Child {
    const storedChild = children.get(patientRecord.token);
    if (storedChild) return storedChild;
    const newChild = { patientRecord, admitted: false, ...createEmptyHealthData() };
    children.set(patientRecord.token, newChild);
    return newChild;
  }

  return {
    getOrCreateChild,

    /**
     * Returns the child whose patient record has this token. Throws if the record doesn't belong to the signed-in
     * account, or if the child has no baby book.
     */
    requireChild(context: Context, recordToken: unknown = context.req.query('token')): Child {
      const account = sessions.requireAccount(context);
      const child = children.get(String(recordToken));
      if (child?.admitted && child.patientRecord.claimedBy.has(account.id)) return child;
      throw new HTTPException(404, { message: 'The account has no such baby book.' });
    },

    /** Returns the child for a /control request, whose path contains the token of the patient record. */
    getChildFromPath(context: Context): Child {
      const patientRecord = recordStore.find(context.req.param('token') ?? '');
      if (!patientRecord) throw httpError(404, 'There is no such record.');
      return getOrCreateChild(patientRecord);
    },

    /** Converts "MM-DD-YYYY" to "YYYY-MM-DD". Returns undefined if the text is no valid date. */
    parseDay(americanDate: unknown): string | undefined {
      const day = String(americanDate).replace(/^(\d\d)-(\d\d)-(\d{4})$/, '$3-$1-$2');
      const isConverted = day !== americanDate;
      const isValidDate = isConverted && new Date(day).toJSON()?.slice(0, 10) === day;
      return isValidDate ? day : undefined;
    },

    isWithinLifetime: ({ patientRecord }: Child, day: string) =>
      day >= patientRecord.patient.birthdate && day <= formatPhilippineDay(sandbox.clock.now()),
  };
}
