import type { AppointmentRecord, Invite } from '@/modules/appointments/types';
import type { groupDoctorClinicSchedules } from '@/modules/directory/schedules/clinicGroups';
import type { getAvailableHMO } from '@/modules/directory/schedules/healthCards';
import type { AggregatedBlockoffSchedule } from '@/modules/directory/types';
import type { ConsultType } from '@/modules/doctors/booking';
import type { FormHost } from '@/modules/forms/host/FormHost';
import type { CustomItem, ReadOnlyItem } from '@/modules/forms/items/custom';
import type { DateItem } from '@/modules/forms/items/date';
import type { EmailItem } from '@/modules/forms/items/email';
import type { FilesItem } from '@/modules/forms/items/filesV3';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import type { ItemProps } from '@/modules/forms/types';
import type { ODSession } from '@/modules/onDemand/sessions';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';
import type { Clinic, DoctorDetails } from '@/modules/queueTokens/types';

import type { HealthCardOptions } from './constants';
import type { FormConfiguration } from './form/configuration';

export type ClinicID = Clinic['clinicid'];
export type LOAOption = (typeof HealthCardOptions)[keyof typeof HealthCardOptions];

/** `selectedDate` is a Philippine day, "2024-03-01". Without a `listingID` it came from outside and isn't checked yet. */
type ClinicChoice = { listingID?: string; selectedClinic?: ClinicID | null; selectedDate?: string | null };

/** Preferred times, as "02:30 PM", by weekday and clinic. */
export type PreferredTimes = Record<string, { value?: string; index?: number | null }>;

export type ClinicVisitItem = CustomItem<
  ClinicChoice,
  {
    /** By listing: the clinic that was chosen last, and the day that each clinic had. */
    clinicSelection?: Record<string, { clinic?: ClinicID | null; dates: Record<string, string | null> }>;
    extraInfo?: PreferredTimes;
  }
>;

/** Holds several small forms, of which its value names the one in use. */
export type SubFormsItem<Items> = CustomItem<
  string,
  { formDataByID: Record<string, Items>; validatedForms: Record<string, boolean> }
>;

/** `sex` is 1 for female, 0 for male. */
export type PatientItems = Partial<{
  mobilenumber: PhoneNumberItem;
  firstname: TextItem;
  middlename: TextItem;
  lastname: TextItem;
  birthdate: DateItem;
  email: EmailItem;
  sex: SelectionsItem<number>;
  address: TextItem;
  scpwdid: FilesItem;
}>;

export type LetterItems = Partial<{
  memberid: TextItem;
  loacode: TextItem;
  companyname: TextItem;
  loafileid: FilesItem;
}>;

export type BookingItems = {
  isOnDemand: SelectionsItem<boolean>;
  consultType: CustomItem<ConsultType>;
  /** A partner code, '' for none; null while the patient wants to use a card and hasn't said which. */
  healthCard: CustomItem<string, { willSelectHMO?: boolean }>;
  clinicVisit: ClinicVisitItem;
  _note__FieldsRequired: ReadOnlyItem;
  mobilenumber: PhoneNumberItem;
  consultReason: TextItem;
  patientProfile: SubFormsItem<PatientItems>;
  tnc: ReadOnlyItem;
  /** The number that was proved last, and all that were. */
  otp: CustomItem<string, { numberTokenMap?: Record<string, boolean> }>;
  /** `currID` tells for which card, kind of consultation and date the choice was made. */
  request_Loa: CustomItem<LOAOption, { currID?: string }>;
  loaDetails: SubFormsItem<LetterItems>;
  consultationDetails: CustomItem<{ fee?: number; servicecharge?: number }>;
  scpwdid2: FilesItem;
};

/** Whatever is known of a patient: from a record, an invitation or the account. */
export type PatientSource = {
  firstname?: string;
  middlename?: string;
  lastname?: string;
  birthdate?: string;
  gender?: string | number | null;
  sex?: string | number | null;
  mobilenumber?: string;
  email?: string;
  address?: unknown;
};

/** What has to be fetched before a doctor can be booked. */
export type Offer = ReturnType<typeof getAvailableHMO> & {
  doctor?: Partial<DoctorDetails>;
  doctorSchedules: ReturnType<typeof groupDoctorClinicSchedules>;
  hmoPartnersObject: Record<string, PartnerRecord>;
  v2BlockedDays: AggregatedBlockoffSchedule;
  onDemandSession?: ODSession;
  /** Some of the account's records didn't come; whoever is behind them may be the doctor's patient. */
  lacksPatients?: boolean;
};

/** What every item of the form may read. */
export type SharedData = Offer & {
  usertag?: string;
  doctorID?: string;
  inviteData?: Invite;
  /** Whether the doctor knew any of the account's patients when the form began, or may have known some. */
  hasKnownPatients: boolean;
  /** An earlier wish to consult now, from which a new patient's details start. */
  bookingDetails?: PatientSource & { reasonforvisit?: string };
  /** Only while the letter of an existing request is completed. */
  consultationDetails?: AppointmentRecord;
  patientData?: AnyPerson;
  fromSuccessfulBooking?: boolean;
  formConfiguration: FormConfiguration;
  triggerShowLoading: (showLoading: boolean, then?: () => void) => void;
  onPressPrimary: () => void;
  onPressSecondary: () => void;
};

export type BookingKind = {
  name: 'BookingAppointment';
  props: { doctor?: Partial<DoctorDetails> };
  data: BookingItems;
  shared: SharedData;
  error: { bookingResult?: number };
};

export type BookingHost = FormHost<BookingKind>;

export type BookingItemProps<ID extends keyof BookingItems> = Omit<
  ItemProps<BookingItems[ID], SharedData>,
  'formData' | 'getFormData'
> & { formData: BookingItems; getFormData: () => BookingItems };
