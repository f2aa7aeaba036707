import { success } from '@/core/schemas/results';
import {
  defaultIfMissing,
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
  number as parseNumber,
  type Schema,
  text,
  textOrNumber,
} from '@/core/schemas/schema';
import { isRecord } from '@/core/values';

/** For a response that always contains data. */
export const createDataResponseSchema = <Value>(dataSchema: Schema<Value>) =>
  objectOf({ result: success, data: dataSchema });

/** For a response whose `data` is missing if nothing was found. Invalid data makes the response invalid. */
export const createNullableDataResponseSchema = <Value>(dataSchema: Schema<Value>) =>
  objectOf({ result: success, data: defaultIfMissing(dataSchema, null) });

/** Missing or invalid `data` is ignored, because saving has succeeded anyway. */
export const createWriteResponseSchema = <Value>(dataSchema: Schema<Value>) =>
  objectOf({ result: success, data: optional(dataSchema) });

export const lastVisitSchema = objectOf({ date: optional(instant) });

/** Heights are in meters, and weights in kilograms. */
export const doctorMeasurementSchema = objectOf({ type: text, value: optional(number), date: instant });
/**
 * The height (in meters) and weight (in kilograms) that the parents have entered for one day, also called an entry.
 * Each day has at most one entry, so the day identifies it.
 */
export const parentMeasurementSchema = objectOf({ date: instant, height: optional(number), weight: optional(number) });

/**
 * A dose in the vaccination schedule. Its ids, number and type can be strings or numbers, so compare them with
 * `isEqualAsText`. Don't convert them, because the app sends them back to the back end.
 */
export const referenceDoseSchema = objectOf({
  data: objectOf({ id: textOrNumber, name: fallback(text, ''), abbreviation: optional(text) }),
  doseno: optional(textOrNumber),
  type: optional(textOrNumber),
  /** The age at which the dose is due, such as "6 weeks". */
  minage: text,
});

/** The doctor's record of a dose. It doesn't contain the number of the dose in the vaccination schedule. */
export const doctorDoseSchema = objectOf({
  /** A combined vaccine may have no id, only `components`. */
  id: fallback(textOrNumber, ''),
  name: fallback(text, ''),
  abbreviation: optional(text),
  brand: optional(text),
  date: optional(instant),
  /** The ids of the vaccines in a combined vaccine. */
  components: optional(listOf(textOrNumber)),
});

/** The status that the parents have selected for a dose of their baby. The values of `status` are `DoseStatuses`. */
export const parentDoseSchema = objectOf({
  immunizationid: textOrNumber,
  doseno: optional(textOrNumber),
  type: optional(textOrNumber),
  status: fallback(oneOf(0, 1, 2), 0 as const),
  dateadministered: optional(instant),
  /** When the parents set the status. */
  date: optional(instant),
});

export const savedDoseSchema = objectOf({
  status: optional(oneOf(0, 1, 2)),
  dateadministered: optional(instant),
  date: optional(instant),
});

export const upcomingDoseSchema = objectOf({ abbreviation: fallback(text, ''), scheduledate: instant });

const vitalsSchema = fallback(listOf(objectOf({ value: number, date: optional(instant) })), []);

const consultationDoseSchema = objectOf({
  name: fallback(text, ''),
  doseno: optional(textOrNumber),
  brand: optional(text),
  dateexpire: optional(instant),
  lotno: optional(id),
});

const consultationFileSchema = objectOf({
  uploadid: id,
  pagetype: fallback(text, ''),
  received: optional(instant),
  /** The fields depend on `pagetype`. */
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

const consultationFields = {
  pqeid: id,
  date: optional(instant),
  appointmentdate: optional(instant),
  starttime: optional(instant),
  endtime: optional(instant),
  clinicname: optional(text),
  status: optional(text),
  confirmationstatus: optional(number),
  latestvitals: optional(objectOf({ heights: vitalsSchema, weights: vitalsSchema })),
};

export const pastConsultationSchema = objectOf({
  ...consultationFields,
  immunizations: fallback(listOf(consultationDoseSchema), []),
  files: fallback(listOf(consultationFileSchema), []),
});

export const consultationDetailsSchema = objectOf({
  ...consultationFields,
  immunizations: defaultIfMissing(listOf(consultationDoseSchema), []),
  files: defaultIfMissing(listOf(consultationFileSchema), []),
});

/** A parent's request that the doctor adds missing measurements or vaccines. */
export const dataRequestSchema = objectOf({ type: oneOf('vital', 'immunization'), daterequested: instant });

/** The back end sends either an object with a `value` or only the number. */
const milestoneAnswerSchema: Schema<{ value: number }> = (input) => {
  const value = isRecord(input) ? input.value : input;
  return { value: parseNumber(value) ?? 0 };
};
export const milestonesResponseSchema = objectOf({
  result: success,
  milestones: optional(objectOf({ milestones: optional(dictionaryOf(milestoneAnswerSchema)) })),
});

export type LastVisit = Infer<typeof lastVisitSchema>;
export type DoctorMeasurement = Infer<typeof doctorMeasurementSchema>;
export type ParentEnteredMeasurement = Infer<typeof parentMeasurementSchema>;
export type ReferenceDose = Infer<typeof referenceDoseSchema>;
export type DoctorDose = Infer<typeof doctorDoseSchema>;
export type ParentEnteredDose = Infer<typeof parentDoseSchema>;
export type BookedDose = Infer<typeof upcomingDoseSchema>;
export type ConsultationDose = Infer<typeof consultationDoseSchema>;
export type ConsultationFile = Infer<typeof consultationFileSchema>;
export type PastConsultation = Infer<typeof pastConsultationSchema>;
export type DataRequest = Infer<typeof dataRequestSchema>;
export type MilestoneAnswers = Record<string, Infer<typeof milestoneAnswerSchema>>;
