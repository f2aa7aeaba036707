import {
  anything,
  dictionaryOf,
  fallback,
  flag,
  id,
  instant,
  listOf,
  number,
  objectOf,
  optional,
  type Schema,
  text,
  withDefault,
} from '@/core/schemas/schema';
import { blockedDaysSchema } from '@/modules/appointments/schemas';
import { clinic } from '@/modules/queueTokens/schemas';

const texts = optional(listOf(text));

export const referenceItem = objectOf({
  name: text,
  /** How links name it. */
  uri: optional(text),
  id: optional(id),
  image: optional(text),
  /** Of a category or a condition: the specialties that it stands for. */
  specializations: texts,
  /** Of a hospital. */
  city: optional(text),
  /** Of a society. */
  acronym: optional(text),
  society: optional(text),
  /** Of a health card. */
  partnerCode: optional(text),
  /** Of a service: it has a tile on the Services tab. */
  onVXServices: optional(flag),
});

export const referenceCategory = objectOf({ category: text, values: listOf(referenceItem) });

const fee = objectOf({ subtotal: optional(number), service_charge: optional(number) });
const campaign = objectOf({
  campaignid: optional(id),
  services: optional(listOf(objectOf({ serviceid: optional(id), fees: optional(listOf(fee)) }))),
});

/** A doctor's offer to be consulted right now. */
const onDemandSession = objectOf({
  status: optional(number),
  expirydate: optional(instant),
  clinicid: optional(id),
  doctorid: optional(id),
  /** Reserves it. */
  jwetoken: optional(text),
  campaigns: fallback(listOf(campaign), []),
});

const degree = optional(objectOf({ name: optional(text), year: optional(id) }));
const certifications = optional(listOf(objectOf({ name: optional(text) })));

export const directoryDoctor = objectOf({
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
  /** Only suggestions carry it. */
  specialty: optional(text),
  provider: optional(flag),
  hideSalutation: optional(flag),
  professional: optional(
    objectOf({ mainspecialty: optional(text), specialty: texts, subspecialty: texts, practicingSince: optional(id) }),
  ),
  clinics: optional(listOf(clinic)),
  PreventBooking: optional(flag),
  LatestBookingTimeNoSlotReference: optional(text),
  LatestBookingTimeNoSlotMinutes: optional(number),
  /** Who takes this doctor's bookings instead. */
  BookingRedirect: optional(objectOf({ usertag: optional(id) })),
  onDemandSession: optional(onDemandSession),
  description: optional(text),
  lastSeen: optional(instant),
  badges: optional(listOf(objectOf({ badgeid: optional(id), icon: optional(text), badgename: optional(text) }))),
  faqs: optional(listOf(objectOf({ question: fallback(text, ''), answer: fallback(text, '') }))),
  organization: texts,
  localcertification: certifications,
  internationalcertification: certifications,
  education: optional(objectOf({ medicalschool: degree, residency: degree })),
  fellowship: optional(listOf(objectOf({ hospital: optional(text), name: optional(text), year: optional(id) }))),
  vxBanners: optional(listOf(objectOf({ bannerId: id, quote: optional(text) }))),
});

/** Names, but for the category of doctors, whose values are their records. */
export const suggestionCategory = objectOf({
  category: text,
  values: listOf((given) => text(given) ?? directoryDoctor(given)),
});

export const doctorHit = objectOf({ _id: optional(id), _source: directoryDoctor });

const hitsResult = objectOf({
  total: fallback(objectOf({ relation: fallback(text, null), value: fallback(number, null) }), {
    relation: null,
    value: null,
  }),
  hits: withDefault(listOf(doctorHit), []),
  max_score: fallback(number, null),
});

/** The directory hands its search engine's answer on as JSON text. */
export const hitsText: Schema<NonNullable<ReturnType<typeof hitsResult>>> = (given) => {
  try {
    return hitsResult(JSON.parse(text(given) ?? '').hits);
  } catch {
    return undefined;
  }
};

/** Those who have none, or nobody at all, may come without. */
const blockOffsByHit = withDefault(dictionaryOf(listOf(blockedDaysSchema)), {});

export const envelope = objectOf({ statusCode: optional(number), payload: optional(anything) });
export const searchPayload = objectOf({ doctors: optional(text), blockOffs: optional(blockOffsByHit) });
export const batchResponseSchema = objectOf({ payload: objectOf({ doctors: listOf(anything) }) });
export const pageViewResponseSchema = objectOf({ status: number });
