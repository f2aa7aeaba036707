import type { Infer } from '@/core/schemas/schema';
import type { BlockOff } from '@/modules/appointments/types';
import type { Clinic, DoctorDetails, ScheduleEntry } from '@/modules/queueTokens/types';

import type { directoryDoctor, doctorHit, referenceCategory, referenceItem, suggestionCategory } from './schemas';

/** One specialty, hospital, city, health card, service, condition or society. */
export type ReferenceItem = Infer<typeof referenceItem>;
export type ReferenceCategory = Infer<typeof referenceCategory>;
export type SuggestionCategory = Infer<typeof suggestionCategory>;
/** By list and name; only specialties and societies are kept so. */
export type ReferenceMaps = Partial<Record<string, Record<string, ReferenceItem>>>;

export type BookingFilters = {
  groupusertag?: string;
  usertag?: string;
  /** A name or any other words. */
  name?: string;
  /** "YYYY-MM-DD". */
  date?: string;
  /** 0 is Monday. */
  dayofweek?: number;
  specializations?: (ReferenceItem | string)[];
  locations?: ReferenceItem[];
  hmos?: ReferenceItem[];
  hospitals?: ReferenceItem[];
  gender?: string;
  time?: string[];
  /** "physical", "online". */
  consultationtype?: string[];
  /** The most that it may cost. */
  fee?: number;
  limit?: number;
  offset?: number;
  societies?: string[];
  serviceIds?: ReferenceItem[];
  campaigns?: string[];
  OnDemandCampaignId?: string[] | string;
  /** Shuffles the results; equal seeds give equal orders. */
  seed?: number;
  bannerId?: string;
  userTagList?: string[];
};

/** What a search tells of a booking that it leads to: the insurer, and the kind of visit. */
export type SearchedFor = Pick<BookingFilters, 'hmos' | 'hospitals' | 'consultationtype'>;

export type ItemFilterKey = 'specializations' | 'locations' | 'hmos' | 'hospitals' | 'serviceIds';

/** The filters as the directory takes them: items by name, services by id. */
export type SearchParams = Omit<BookingFilters, ItemFilterKey> & Partial<Record<ItemFilterKey, string[]>>;

/** A doctor as the directory describes one. */
export type DirectoryDoctor = Infer<typeof directoryDoctor>;
export type DirectoryDoctorHit = Infer<typeof doctorHit>;

export type DirectoryHitsResult<Hit = DirectoryDoctorHit> = {
  total: { relation: string | null; value: number | null };
  hits: Hit[];
  max_score: number | null;
};

/** The doctor's details, or of one whom only searches have found just the specialties. */
export type KnownDoctor = Partial<DoctorDetails> & Pick<DirectoryDoctor, 'professional'> & { __lastUpdated?: string };

export type ClinicBlockoffRecord = BlockOff;

/** For visits and for online consultations, the blocked days ("YYYY-MM-DD") by clinic. */
export type AggregatedBlockoffSchedule = Record<'f2f' | 'virtual', Record<string, string[]>>;

/** `day` is a Philippine one, "YYYY-MM-DD". */
export type EarliestClinicSchedule = { schedule: ScheduleEntry; clinic: Clinic; day: string };

export type DoctorUser = { _id?: string; id?: string; name: string; avatar: string };

/** What a card shows of a doctor, worked out once when the page arrives. */
export type DoctorHitSetup = {
  eas?: EarliestClinicSchedule;
  doctorUser: DoctorUser;
  titlesAndSpecialties: string;
  yearsOfExperience: number;
  hasVirtual: boolean;
  hasOnsite: boolean;
  preventBooking: boolean;
};

export type PreparedHit = DirectoryDoctorHit & { _setup: DoctorHitSetup };

/** What a search has found so far. */
export type Found = {
  hitIDs: ReadonlySet<string>;
  data: { results: DirectoryHitsResult<PreparedHit> };
};

export type Question = NonNullable<DirectoryDoctor['faqs']>[number];
export type Badge = NonNullable<DirectoryDoctor['badges']>[number];
