import {
  anything,
  defaultIfMissing,
  dictionaryOf,
  fallback,
  flag,
  type Infer,
  id,
  instant,
  listOf,
  number,
  objectOf,
  optional,
  type Schema,
  text,
} from '@/core/schemas/schema';
import { blockedDaysSchema } from '@/modules/appointments/schemas';
import { clinic } from '@/modules/queueTokens/schemas';

const optionalTexts = optional(listOf(text));

/** An item of a reference list, such as a hospital. Most fields only exist in some lists. */
export const referenceItemSchema = objectOf({
  name: text,
  /** Identifies the item in links. */
  uri: optional(text),
  id: optional(id),
  image: optional(text),
  /** For a medical condition or a category of specialties: the names of the matching specialties. */
  specializations: optionalTexts,
  /** Only hospitals have a city. */
  city: optional(text),
  /** Only medical societies have an `acronym` and a `society`. */
  acronym: optional(text),
  society: optional(text),
  /** Only health insurers (HMOs) have this code. */
  partnerCode: optional(text),
  /** Only services have this field. If it is true, the Services tab shows a tile for the service. */
  onVXServices: optional(flag),
});

export const referenceListSchema = objectOf({ category: text, values: listOf(referenceItemSchema) });

const feeSchema = objectOf({ subtotal: optional(number), service_charge: optional(number) });
const campaignSchema = objectOf({
  campaignid: optional(id),
  services: optional(listOf(objectOf({ serviceid: optional(id), fees: optional(listOf(feeSchema)) }))),
});

/** A doctor's offer to take online consultations immediately. */
const onDemandSessionSchema = objectOf({
  status: optional(number),
  expirydate: optional(instant),
  clinicid: optional(id),
  doctorid: optional(id),
  /** The app sends this token back when the patient books the consultation. */
  jwetoken: optional(text),
  campaigns: fallback(listOf(campaignSchema), []),
});

const optionalDegree = optional(objectOf({ name: optional(text), year: optional(id) }));
const optionalCertifications = optional(listOf(objectOf({ name: optional(text) })));

export const directoryDoctorSchema = objectOf({
  doctorid: optional(id),
  usertag: optional(id),
  profiletag: optional(id),
  uri: optional(text),
  name: optional(text),
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),
  title: optional(text),
  /** "0" is male. */
  gender: optional(id),
  image: optional(text),
  /** The specialty of a doctor in the search suggestions. The search results have it in `professional`. */
  specialty: optional(text),
  provider: optional(flag),
  hideSalutation: optional(flag),
  professional: optional(
    objectOf({
      mainspecialty: optional(text),
      specialty: optionalTexts,
      subspecialty: optionalTexts,
      practicingSince: optional(id),
    }),
  ),
  clinics: optional(listOf(clinic)),
  PreventBooking: optional(flag),
  LatestBookingTimeNoSlotReference: optional(text),
  LatestBookingTimeNoSlotMinutes: optional(number),
  /** The usertag of another account that takes the bookings for this doctor. */
  BookingRedirect: optional(objectOf({ usertag: optional(id) })),
  onDemandSession: optional(onDemandSessionSchema),
  description: optional(text),
  lastSeen: optional(instant),
  badges: optional(listOf(objectOf({ badgeid: optional(id), icon: optional(text), badgename: optional(text) }))),
  faqs: optional(listOf(objectOf({ question: fallback(text, ''), answer: fallback(text, '') }))),
  organization: optionalTexts,
  localcertification: optionalCertifications,
  internationalcertification: optionalCertifications,
  education: optional(objectOf({ medicalschool: optionalDegree, residency: optionalDegree })),
  fellowship: optional(listOf(objectOf({ hospital: optional(text), name: optional(text), year: optional(id) }))),
  vxBanners: optional(listOf(objectOf({ bannerId: id, quote: optional(text) }))),
});

/**
 * The search suggestions of one category, such as hospitals or doctors. A suggested doctor is an object. All other
 * suggestions are names.
 */
export const suggestionCategorySchema = objectOf({
  category: text,
  values: listOf((input) => text(input) ?? directoryDoctorSchema(input)),
});

export const doctorHitSchema = objectOf({ _id: optional(id), _source: directoryDoctorSchema });

const hitsSchema = objectOf({
  total: fallback(objectOf({ relation: fallback(text, null), value: fallback(number, null) }), {
    relation: null,
    value: null,
  }),
  hits: defaultIfMissing(listOf(doctorHitSchema), []),
  max_score: fallback(number, null),
});

/**
 * Parses the response of the search engine, which the directory forwards as a JSON text. Like all schemas, returns
 * `undefined` if the data is invalid.
 */
export const resultsJSONSchema: Schema<Infer<typeof hitsSchema>> = (responseText) => {
  if (typeof responseText !== 'string') return undefined;
  try {
    const searchEngineResponse = JSON.parse(responseText);
    return hitsSchema(searchEngineResponse.hits);
  } catch {
    return undefined;
  }
};

/** The key is the `_id` of a search result, and the value contains the doctor's blocked days. */
export const blockOffsByHitSchema = defaultIfMissing(dictionaryOf(listOf(blockedDaysSchema)), {});

export const directoryResponseSchema = objectOf({ statusCode: optional(number), payload: optional(anything) });
export const batchResponseSchema = objectOf({ payload: objectOf({ doctors: listOf(anything) }) });
export const pageViewResponseSchema = objectOf({ status: number });
