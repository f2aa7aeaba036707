/** A doctor's clinic, with the field names of the directory. */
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
  /** Whether fees are paid in the app before the booking goes to the clinic. */
  OnlinePaywallEnabled: boolean;
  PhysicalPaywallEnabled: boolean;
  schedule: ScheduleEntry[];
  /** Health cards by partner code. */
  hmos: string[];
  /** In how many days from now it is shut, whenever that is. */
  awayIn: number[];
} & Record<FeeName | ServiceChargeName, number>;

/** Times are the clinic's own clock, written as if it were UTC on the first day of 1970, or empty; 0 is Monday. */
type ScheduleEntry = { dayofweek: number; starttime: string; endtime: string; scheduletype: string };

type Kind = 'Physical' | 'Online';
export type PatientKind = 'NewPx' | 'OldPx' | 'Senior' | 'Pwd';
type FeeName = `${Kind}${PatientKind}BookingFee`;
type ServiceChargeName = `ServiceCharge${Kind}${PatientKind}Booking`;

export type ClinicFacts = {
  id: string;
  name: string;
  address: string;
  city: string;
  /** For new patients, in pesos. The others pay a fifth less. */
  fee: number;
  /** Each entry: days, then from and to, as in [[0, 2, 4], '09:00', '12:00'], or empty texts without set hours. */
  hours: [days: number[], from: string, to: string][];
  online?: boolean;
  paidInApp?: boolean;
  hmos?: string[];
  hidden?: boolean;
  awayIn?: number[];
  scheduletype?: string;
};

const serviceCharge = 50;

const clockTime = (time: string) => time && `1970-01-01T${time}:00.000Z`;

export function createClinic({
  id,
  name,
  address,
  city,
  fee,
  hours,
  online = false,
  paidInApp = false,
  hmos = [],
  hidden = false,
  awayIn = [],
  scheduletype = online ? 'By Appointment' : 'Walk-In and Appointment',
}: ClinicFacts) {
  const fees = (['Physical', 'Online'] as const).flatMap((kind) =>
    (['NewPx', 'OldPx', 'Senior', 'Pwd'] as const).flatMap((patient) => [
      [`${kind}${patient}BookingFee`, patient === 'NewPx' ? fee : fee * 0.8],
      [`ServiceCharge${kind}${patient}Booking`, serviceCharge],
    ]),
  );
  return {
    ...Object.fromEntries(fees),
    clinicid: id,
    name,
    address,
    city,
    hospital: online ? '' : name,
    image: '',
    clinicimage: '',
    visible: !hidden,
    virtual: online,
    onsite: !online,
    OnlinePaywallEnabled: online && paidInApp,
    PhysicalPaywallEnabled: !online && paidInApp,
    hmos,
    awayIn,
    schedule: hours.flatMap(([days, from, to]) =>
      days.map((dayofweek) => ({
        dayofweek,
        starttime: clockTime(from),
        endtime: clockTime(to),
        scheduletype,
      })),
    ),
  } as Clinic;
}
