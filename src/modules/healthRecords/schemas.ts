import { success } from '@/core/schemas/results';
import {
  dictionaryOf,
  fallback,
  type Infer,
  id,
  instant,
  listOf,
  number,
  objectOf,
  oneOf,
  optional,
  type Schema,
  text,
  textOrNumber,
  withDefault,
} from '@/core/schemas/schema';
import { isRecord } from '@/core/values';

export const dataReply = <Value>(data: Schema<Value>) => objectOf({ result: success, data });
/** To a question: no data means that there is none. */
export const foundReply = <Value>(data: Schema<Value>) => objectOf({ result: success, data: withDefault(data, null) });
/** To a write, which is done whatever data comes with it. */
export const writtenReply = <Value>(data: Schema<Value>) => objectOf({ result: success, data: optional(data) });

export const lastVisit = objectOf({ date: optional(instant) });

/** Heights come in metres, weights in kilograms. */
export const doctorMeasurement = objectOf({ type: text, value: optional(number), date: instant });
export const parentMeasurement = objectOf({ date: instant, height: optional(number), weight: optional(number) });

/** Vaccine ids, dose numbers and types go back as they came, so they are compared as texts. */
export const referenceDose = objectOf({
  data: objectOf({ id: textOrNumber, name: fallback(text, ''), abbreviation: optional(text) }),
  doseno: optional(textOrNumber),
  type: optional(textOrNumber),
  /** As in "6 weeks". */
  minage: text,
});

export const doctorDose = objectOf({
  /** A combination may have only those of its vaccines. */
  id: fallback(textOrNumber, ''),
  name: fallback(text, ''),
  abbreviation: optional(text),
  brand: optional(text),
  date: optional(instant),
  /** The vaccines of a combination. */
  components: optional(listOf(textOrNumber)),
});

export const parentDose = objectOf({
  immunizationid: textOrNumber,
  doseno: optional(textOrNumber),
  type: optional(textOrNumber),
  status: fallback(oneOf(0, 1, 2), 0 as const),
  dateadministered: optional(instant),
  /** When the parent marked it. */
  date: optional(instant),
});

export const savedDose = objectOf({
  status: optional(oneOf(0, 1, 2)),
  dateadministered: optional(instant),
  date: optional(instant),
});

export const upcomingDose = objectOf({ abbreviation: fallback(text, ''), scheduledate: instant });

const vitals = fallback(listOf(objectOf({ value: number, date: optional(instant) })), []);

const visitDose = objectOf({
  name: fallback(text, ''),
  doseno: optional(textOrNumber),
  brand: optional(text),
  dateexpire: optional(instant),
  lotno: optional(id),
});

const visitFile = objectOf({
  uploadid: id,
  pagetype: fallback(text, ''),
  received: optional(instant),
  /** What the document says; the fields depend on its page type. */
  extradata: optional(
    objectOf({
      diagnosis: optional(text),
      itemcount: optional(number),
      breakdown: optional(listOf(objectOf({ name: optional(text), name_generic: optional(text) }))),
      date: optional(instant),
      remarks: optional(text),
      days: optional(textOrNumber),
      remarktext: optional(text),
      clearance: optional(text),
      text: optional(text),
    }),
  ),
});

const visitFields = {
  pqeid: id,
  date: optional(instant),
  appointmentdate: optional(instant),
  starttime: optional(instant),
  endtime: optional(instant),
  clinicname: optional(text),
  status: optional(text),
  confirmationstatus: optional(number),
  latestvitals: optional(objectOf({ heights: vitals, weights: vitals })),
};

/** Among others: one whose doses or files can't be read is listed all the same. */
export const pastConsultation = objectOf({
  ...visitFields,
  immunizations: fallback(listOf(visitDose), []),
  files: fallback(listOf(visitFile), []),
});

export const consultationDetails = objectOf({
  ...visitFields,
  immunizations: withDefault(listOf(visitDose), []),
  files: withDefault(listOf(visitFile), []),
});

export const dataRequest = objectOf({ type: oneOf('vital', 'immunization'), daterequested: instant });

/** It comes as a record, or as the number alone. */
const milestoneAnswer: Schema<{ value: number }> = (given) => ({
  value: number(isRecord(given) ? given.value : given) ?? 0,
});
export const milestonesResponseSchema = objectOf({
  result: success,
  milestones: optional(objectOf({ milestones: optional(dictionaryOf(milestoneAnswer)) })),
});

export type LastVisit = Infer<typeof lastVisit>;
export type DoctorMeasurement = Infer<typeof doctorMeasurement>;
export type ParentMeasurement = Infer<typeof parentMeasurement>;
export type ReferenceDose = Infer<typeof referenceDose>;
export type DoctorDose = Infer<typeof doctorDose>;
export type ParentDose = Infer<typeof parentDose>;
export type UpcomingDose = Infer<typeof upcomingDose>;
export type VisitDose = Infer<typeof visitDose>;
export type VisitFile = Infer<typeof visitFile>;
export type PastConsultation = Infer<typeof pastConsultation>;
export type DataRequest = Infer<typeof dataRequest>;
export type MilestoneAnswers = Record<string, Infer<typeof milestoneAnswer>>;
