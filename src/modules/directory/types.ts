import type { Infer } from '@/core/schemas/schema';
import type { BlockOff } from '@/modules/appointments/types';
import type { Clinic, DoctorDetails, ScheduleEntry } from '@/modules/queueTokens/types';

import type {
  directoryDoctorSchema,
  doctorHitSchema,
  referenceItemSchema,
  referenceListSchema,
  suggestionCategorySchema,
} from './schemas';

/** A value for a search filter: a specialty, hospital, city, HMO, service, condition or medical society. */
export type ReferenceItem = Infer<typeof referenceItemSchema>;
/** A reference list with its id in `category`. */
export type ReferenceCategory = Infer<typeof referenceListSchema>;
export type SuggestionCategory = Infer<typeof suggestionCategorySchema>;
/** The list of specialties and the list of medical societies. The keys are the list's id and then the item's name. */
export type ReferenceMaps = Partial<Record<string, Record<string, ReferenceItem>>>;

export type BookingFilters = {
  groupusertag?: string;
  usertag?: string;
  /** The text in the search bar: a doctor's name or other keywords. */
  name?: string;
  /** A date such as "2024-03-07". */
  date?: string;
  /** 0 is Monday. */
  dayofweek?: number;
  specializations?: (ReferenceItem | string)[];
  locations?: ReferenceItem[];
  hmos?: ReferenceItem[];
  hospitals?: ReferenceItem[];
  gender?: string;
  time?: string[];
  /** "physical" or "online". */
  consultationtype?: string[];
  /** The highest consultation fee. */
  fee?: number;
  limit?: number;
  offset?: number;
  societies?: string[];
  serviceIds?: ReferenceItem[];
  campaigns?: string[];
  OnDemandCampaignId?: string[] | string;
  /** Determines the random order of the results. The same seed always leads to the same order. */
  seed?: number;
  bannerId?: string;
  userTagList?: string[];
};

/** The search filters that prefill the booking form. */
export type BookingFormFilters = Pick<BookingFilters, 'hmos' | 'hospitals' | 'consultationtype'>;

/**
 * The search filters whose values are items of a reference list, such as hospitals. If you add a filter, the compiler
 * reports most places that need it. It doesn't report `visibleFilterKeys`, `filterFields`, `SearchEventParamKeys` and
 * the `itemFilters` of the health assistant.
 */
export type ItemFilterKey = 'specializations' | 'locations' | 'hmos' | 'hospitals' | 'serviceIds';

/** Like `BookingFilters`, but with only the name or the id of each item, such as a hospital. */
export type SearchParams = Omit<BookingFilters, ItemFilterKey> & Partial<Record<ItemFilterKey, string[]>>;

/** A doctor from the server of the doctor directory. `DoctorDetails` is a doctor from the main back end. */
export type DirectoryDoctor = Infer<typeof directoryDoctorSchema>;
export type DirectoryDoctorHit = Infer<typeof doctorHitSchema>;

export type DirectoryHitsResult<Hit = DirectoryDoctorHit> = {
  total: { relation: string | null; value: number | null };
  hits: Hit[];
  max_score: number | null;
};

/**
 * A doctor in the store. A search only saves the field `professional`. The other fields exist after the app has fetched
 * the doctor's details.
 */
export type StoredDoctor = Partial<DoctorDetails> & Pick<DirectoryDoctor, 'professional'> & { __lastUpdated?: string };

export type ClinicBlockoffRecord = BlockOff;

/**
 * The dates on which a clinic can't be booked, such as "2024-03-07", by clinic id. On-site consultations ("f2f") and
 * online consultations have separate dates.
 */
export type AggregatedBlockoffSchedule = Record<'f2f' | 'virtual', Record<string, string[]>>;

/** `day` is a date in the Philippines, such as "2024-03-07". */
export type EarliestClinicSchedule = { schedule: ScheduleEntry; clinic: Clinic; day: string };

export type DoctorUser = { _id?: string; id?: string; name: string; avatar: string };

/** The content of a doctor's card in the search results. */
export type DoctorHitSetup = {
  /** The first day and clinic for which the doctor can be booked. */
  eas?: EarliestClinicSchedule;
  doctorUser: DoctorUser;
  titlesAndSpecialties: string;
  yearsOfExperience: number;
  hasVirtual: boolean;
  hasOnsite: boolean;
  preventBooking: boolean;
};

export type DoctorSearchResult = DirectoryDoctorHit & { _setup: DoctorHitSetup };

/** The results from all pages that a search has loaded. */
export type SearchResults = {
  /** The ids of the doctors in `data`. */
  hitIDs: ReadonlySet<string>;
  data: { results: DirectoryHitsResult<DoctorSearchResult> };
};

/** A frequently asked question, with the doctor's answer. */
export type Question = NonNullable<DirectoryDoctor['faqs']>[number];
export type Badge = NonNullable<DirectoryDoctor['badges']>[number];
