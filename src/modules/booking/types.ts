import type { AppointmentRecord, Invite } from '@/modules/appointments/types';
import type { groupDoctorClinicSchedules } from '@/modules/directory/schedules/clinicGroups';
import type { getAvailableHMO } from '@/modules/directory/schedules/healthCards';
import type { AggregatedBlockoffSchedule } from '@/modules/directory/types';
import type { ConsultType } from '@/modules/doctors/booking';
import type { FormController } from '@/modules/forms/controller/FormController';
import type { CustomItem, ReadOnlyItem } from '@/modules/forms/items/custom';
import type { DateItem } from '@/modules/forms/items/date';
import type { EmailItem } from '@/modules/forms/items/email';
import type { FilesItem } from '@/modules/forms/items/filesV3';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import type { ItemProps } from '@/modules/forms/types';
import type { OnDemandSession } from '@/modules/onDemand/sessions';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';
import type { Clinic, DoctorDetails } from '@/modules/queueTokens/types';

import type { HealthCardOptions } from './constants';
import type { FormConfiguration } from './form/configuration';

export type ClinicID = Clinic['clinicid'];
export type LOAOption = (typeof HealthCardOptions)[keyof typeof HealthCardOptions];

type ClinicVisitValue = {
  /**
   * Identifies the clinic list from which the patient has chosen (see `getListingID`). Missing for a prefilled
   * selection.
   */
  listingID?: string;
  selectedClinic?: ClinicID | null;
  /** A date in the time zone of the Philippines, such as "2024-03-01". */
  selectedDate?: string | null;
};

/** The patient's preferred times, such as "02:30 PM". Each key contains a weekday and a clinic's ID. */
export type PreferredTimes = Record<string, { value?: string; index?: number | null }>;

export type ClinicVisitItem = CustomItem<
  ClinicVisitValue,
  {
    /**
     * The patient's previous selections, by clinic list (see `getListingID`): the last selected clinic, and the last
     * selected date of each clinic.
     */
    clinicSelection?: Record<string, { clinic?: ClinicID | null; dates: Record<string, string | null> }>;
    extraInfo?: PreferredTimes;
  }
>;

/** An item that contains several sub-forms. Its value is the key of the open sub-form. */
export type SubFormsItem<Items> = CustomItem<
  string,
  { formDataByID: Record<string, Items>; validatedForms: Record<string, boolean> }
>;

/**
 * The sub-form of a patient. `sex` is 1 for female, 0 for male. `scpwdid` is a photo of the ID card that gives the
 * patient a discount.
 */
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

/** The sub-form with the number of the health card and the insurer's letter of authorisation (LOA). */
export type LOAItems = Partial<{
  memberid: TextItem;
  loacode: TextItem;
  companyname: TextItem;
  loafileid: FilesItem;
}>;

export type BookingItems = {
  isOnDemand: SelectionsItem<boolean>;
  consultType: CustomItem<ConsultType>;
  /**
   * The insurer's code. '' means that the patient pays without a health card, and null that the patient hasn't decided
   * yet. `willSelectHMO` prefills the answer to the question whether the patient uses a health card.
   */
  healthCard: CustomItem<string, { willSelectHMO?: boolean }>;
  clinicVisit: ClinicVisitItem;
  _note__FieldsRequired: ReadOnlyItem;
  mobilenumber: PhoneNumberItem;
  consultReason: TextItem;
  patientProfile: SubFormsItem<PatientItems>;
  tnc: ReadOnlyItem;
  /** The value is the last verified mobile number. `numberTokenMap` contains all verified numbers. */
  otp: CustomItem<string, { numberTokenMap?: Record<string, boolean> }>;
  /** `currID` identifies the booking details for which the patient chose the option (see `joinDetailsAffectingLOA`). */
  request_Loa: CustomItem<LOAOption, { currID?: string }>;
  loaDetails: SubFormsItem<LOAItems>;
  consultationDetails: CustomItem<{ fee?: number; servicecharge?: number }>;
  scpwdid2: FilesItem;
};

/** The details that prefill a patient's sub-form. They come from a patient record, an invitation or the account. */
export type PatientDetails = {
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

/** When, where and with which health cards a doctor can be booked. */
export type DoctorAvailability = ReturnType<typeof getAvailableHMO> & {
  doctor?: Partial<DoctorDetails>;
  doctorSchedules: ReturnType<typeof groupDoctorClinicSchedules>;
  hmoPartnersObject: Record<string, PartnerRecord>;
  v2BlockedDays: AggregatedBlockoffSchedule;
  onDemandSession?: OnDemandSession;
  /** Whether some patient records could not be fetched. */
  hasMissingPatients?: boolean;
};

/** The data that all items of the form can read. */
export type SharedData = DoctorAvailability & {
  usertag?: string;
  doctorID?: string;
  inviteData?: Invite;
  /**
   * Whether the account had patient records at this doctor when the form started. Also true if some patient records
   * could not be fetched, because they may be records at this doctor.
   */
  hasKnownPatients: boolean;
  /** Prefills the details of a new patient. */
  bookingDetails?: PatientDetails & { reasonforvisit?: string };
  /** An existing booking request. If set, the patient only completes its letter of authorisation (LOA). */
  consultationDetails?: AppointmentRecord;
  patientData?: AnyPerson;
  fromSuccessfulBooking?: boolean;
  formConfiguration: FormConfiguration;
  triggerShowLoading: (showLoading: boolean, onRendered?: () => void) => void;
  onPressPrimary: () => void;
  onPressSecondary: () => void;
};

export type BookingFormTypes = {
  name: 'BookingAppointment';
  props: { doctor?: Partial<DoctorDetails> };
  data: BookingItems;
  shared: SharedData;
  error: { bookingResult?: number };
};

export type BookingHost = FormController<BookingFormTypes>;

export type BookingItemProps<ID extends keyof BookingItems> = Omit<
  ItemProps<BookingItems[ID], SharedData>,
  'formData' | 'getFormData'
> & { formData: BookingItems; getFormData: () => BookingItems };
