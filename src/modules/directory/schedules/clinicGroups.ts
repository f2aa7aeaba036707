import type { Clinic, Doctor, ScheduleEntry } from '@/modules/queueTokens/types';

/** Clinics of one kind, and by weekday (0 is Monday) those that are open, once for each of their hours. */
export type DayGroup = {
  clinics: Clinic[];
  clinicIDs: Clinic['clinicid'][];
  schedules: number[];
  clinicObjectsByDayOfWeek: Record<number, Clinic[]>;
};

type WithClinics = Partial<Pick<Doctor, 'clinics' | 'hmos'>>;

/** A doctor's visible clinics by what they offer. */
export function groupDoctorClinicSchedules({ clinics = [] }: WithClinics = {}) {
  const visible = clinics.filter((clinic) => clinic.visible);
  const offersVisits = ({ virtual, onsite }: Clinic) => virtual || onsite;
  return {
    virtual: groupByDay(visible.filter(({ virtual }) => virtual)),
    onsite: groupByDay(visible.filter(({ onsite }) => onsite)),
    combined: withIDs(visible.filter(offersVisits)),
    justVisible: withIDs(visible.filter((clinic) => !offersVisits(clinic))),
  };
}

/** The same, shorter: of the clinics that are open online on a day only their names. @unused */
export function groupSingleDoctorSchedules(doctor: WithClinics = {}) {
  const { virtual, onsite } = groupDoctorClinicSchedules(doctor);
  const { clinicIDs, clinicObjectsByDayOfWeek, ...group } = virtual;
  const days = Object.entries(clinicObjectsByDayOfWeek).map(([day, clinics]) => [
    day,
    clinics.map(({ clinicid, name }) => ({ clinicid, name })),
  ]);
  return {
    virtual: { ...group, clinicid: clinicIDs, clinicObjectsByDayOfWeek: Object.fromEntries(days) },
    onsite: onsite.clinics,
    hmos: doctor.hmos,
  };
}

/** Adds one of a clinic's hours to its group. */
function clinicAccGrouping(group: DayGroup, clinic: Clinic, { dayofweek }: ScheduleEntry): void {
  group.schedules.push(dayofweek);
  group.clinicObjectsByDayOfWeek[dayofweek] ??= [];
  group.clinicObjectsByDayOfWeek[dayofweek]?.push(clinic);
}

/** A test for the clinics where a patient can see the doctor online, or else on site. */
export const clinicsByTypeFilter =
  (isVirtual: boolean) =>
  ({ visible, virtual, onsite }: Clinic): boolean =>
    visible && (isVirtual ? virtual : onsite);

function groupByDay(clinics: Clinic[]): DayGroup {
  const group: DayGroup = { clinics, clinicIDs: clinics.map(idOf), schedules: [], clinicObjectsByDayOfWeek: {} };
  for (const clinic of clinics) {
    for (const entry of clinic.schedule) clinicAccGrouping(group, clinic, entry);
  }
  return group;
}

const withIDs = (clinics: Clinic[]) => ({
  clinicIDs: clinics.map(idOf),
  clinicIDsObj: Object.fromEntries(clinics.map((clinic) => [clinic.clinicid, clinic])),
});

const idOf = ({ clinicid }: Clinic) => clinicid;
