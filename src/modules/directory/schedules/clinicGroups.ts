import type { Clinic, Doctor } from '@/modules/queueTokens/types';

export type DayGroup = {
  clinics: Clinic[];
  clinicIDs: Clinic['clinicid'][];
  /** The weekday of each schedule entry of the clinics. 0 is Monday. */
  schedules: number[];
  /** A clinic is listed once for each of its schedule entries on that weekday. */
  clinicObjectsByDayOfWeek: Record<number, Clinic[]>;
};

type DoctorClinics = Partial<Pick<Doctor, 'clinics' | 'hmos'>>;

/**
 * Groups a doctor's visible clinics by the types of consultations that they offer. `combined` contains the clinics with
 * online or on-site consultations, and `justVisible` those without any.
 */
export function groupDoctorClinicSchedules({ clinics = [] }: DoctorClinics = {}) {
  const visibleClinics = clinics.filter(({ visible }) => visible);
  const offersConsultations = ({ virtual, onsite }: Clinic) => virtual || onsite;
  return {
    virtual: groupByWeekday(visibleClinics.filter(({ virtual }) => virtual)),
    onsite: groupByWeekday(visibleClinics.filter(({ onsite }) => onsite)),
    combined: indexById(visibleClinics.filter(offersConsultations)),
    justVisible: indexById(visibleClinics.filter((clinic) => !offersConsultations(clinic))),
  };
}

/**
 * A shorter version of `groupDoctorClinicSchedules`. For each weekday, only contains the clinics' ids and names.
 * @unused
 */
export function groupSingleDoctorSchedules(doctor: DoctorClinics = {}) {
  const { virtual, onsite } = groupDoctorClinicSchedules(doctor);
  const { clinicIDs, clinicObjectsByDayOfWeek, ...virtualGroup } = virtual;
  const clinicNamesByWeekday: Record<string, Pick<Clinic, 'clinicid' | 'name'>[]> = {};
  for (const [weekday, clinics] of Object.entries(clinicObjectsByDayOfWeek)) {
    clinicNamesByWeekday[weekday] = clinics.map(({ clinicid, name }) => ({ clinicid, name }));
  }
  return {
    virtual: { ...virtualGroup, clinicid: clinicIDs, clinicObjectsByDayOfWeek: clinicNamesByWeekday },
    onsite: onsite.clinics,
    hmos: doctor.hmos,
  };
}

/** Creates a filter for the visible clinics that offer online consultations, or those that offer on-site ones. */
export const clinicsByTypeFilter =
  (isVirtual: boolean) =>
  ({ visible, virtual, onsite }: Clinic): boolean =>
    visible && (isVirtual ? virtual : onsite);

function groupByWeekday(clinics: Clinic[]): DayGroup {
  const weekdays: number[] = [];
  const clinicObjectsByDayOfWeek: Record<number, Clinic[]> = {};
  for (const clinic of clinics) {
    for (const { dayofweek } of clinic.schedule) {
      weekdays.push(dayofweek);
      clinicObjectsByDayOfWeek[dayofweek] ??= [];
      clinicObjectsByDayOfWeek[dayofweek].push(clinic);
    }
  }
  return { clinics, clinicIDs: clinics.map(getClinicId), schedules: weekdays, clinicObjectsByDayOfWeek };
}

const indexById = (clinics: Clinic[]) => ({
  clinicIDs: clinics.map(getClinicId),
  clinicIDsObj: Object.fromEntries(clinics.map((clinic) => [clinic.clinicid, clinic])),
});

const getClinicId = ({ clinicid }: Clinic) => clinicid;
