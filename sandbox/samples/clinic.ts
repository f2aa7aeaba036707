/** A doctor's clinic, with the field names of the doctor directory. */
export type Clinic = {
  clinicid: string;
  name: string;
  address: string;
  hospital: string;
  city: string;
  image: string;
  clinicimage: string;
  visible: boolean;
  virtual: boolean;
  onsite: boolean;
  /** Whether patients pay for online consultations in the app, before the clinic receives the booking. */
  OnlinePaywallEnabled: boolean;
  /** Whether patients pay for visits to the clinic in the app, before the clinic receives the booking. */
  PhysicalPaywallEnabled: boolean;
  schedule: ScheduleEntry[];
  /** The partner codes of the health cards that the clinic accepts. */
  hmos: string[];
  /** The days on which the clinic is closed: 0 is today, and 1 is tomorrow. */
  closedInDays: number[];
} & Record<FeeName | ServiceChargeName, number>;

/**
 * The clinic's hours on a weekday; 0 is Monday. A time such as "1970-01-01T09:00:00.000Z" means
 * 09:00 in the Philippines. Both times are empty if the clinic has no fixed hours.
 */
type ScheduleEntry = { dayofweek: number; starttime: string; endtime: string; scheduletype: string };

/** The types of patients who pay different fees: new and returning patients, seniors, and persons with disability. */
export type PatientType = (typeof patientTypes)[number];
const patientTypes = ['NewPx', 'OldPx', 'Senior', 'Pwd'] as const;
const consultationTypes = ['Physical', 'Online'] as const;
type ConsultationType = (typeof consultationTypes)[number];
type FeeName = `${ConsultationType}${PatientType}BookingFee`;
type ServiceChargeName = `ServiceCharge${ConsultationType}${PatientType}Booking`;

export type ClinicOptions = {
  id: string;
  name: string;
  address: string;
  city: string;
  /** The fee for new patients, in pesos. All other patients pay 20% less. */
  fee: number;
  /**
   * Weekdays with their opening hours, such as [[0, 2, 4], '09:00', '12:00']. The times are empty if the clinic has no
   * fixed hours.
   */
  hours: [weekdays: number[], from: string, to: string][];
  isOnline?: boolean;
  isPaidInApp?: boolean;
  hmos?: string[];
  isHidden?: boolean;
  /** The days on which the clinic is closed: 0 is today, and 1 is tomorrow. */
  closedDayOffsetsFromToday?: number[];
  scheduletype?: string;
};

const serviceCharge = 50;
const discountFactor = 0.8;

const toScheduleTime = (time: string) => time && `1970-01-01T${time}:00.000Z`;

/**
 * Creates the fees and service charges of a clinic. Each combination of consultation type and patient type has its own
 * fields, such as `OnlineNewPxBookingFee`.
 */
function createFees(fee: number) {
  const feeEntries = consultationTypes.flatMap((consultationType) =>
    patientTypes.flatMap((patientType) => [
      [`${consultationType}${patientType}BookingFee`, patientType === 'NewPx' ? fee : fee * discountFactor],
      [`ServiceCharge${consultationType}${patientType}Booking`, serviceCharge],
    ]),
  );
  return Object.fromEntries(feeEntries);
}

export function createClinic({
  id,
  name,
  address,
  city,
  fee,
  hours,
  isOnline = false,
  isPaidInApp = false,
  hmos = [],
  isHidden = false,
  closedDayOffsetsFromToday = [],
  scheduletype = isOnline ? 'By Appointment' : 'Walk-In and Appointment',
}: ClinicOptions) {
  const schedule = hours.flatMap(([weekdays, from, to]) =>
    weekdays.map((dayofweek) => ({
      dayofweek,
      starttime: toScheduleTime(from),
      endtime: toScheduleTime(to),
      scheduletype,
    })),
  );
  return {
    ...createFees(fee),
    clinicid: id,
    name,
    address,
    city,
    hospital: isOnline ? '' : name,
    image: '',
    clinicimage: '',
    visible: !isHidden,
    virtual: isOnline,
    onsite: !isOnline,
    OnlinePaywallEnabled: isOnline && isPaidInApp,
    PhysicalPaywallEnabled: !isOnline && isPaidInApp,
    hmos,
    closedInDays: closedDayOffsetsFromToday,
    schedule,
  } as Clinic;
}
