import type { Clinic, Doctor } from '@/modules/queueTokens/types';

export type DayGroup = {
  clinics: Clinic[];
  clinicIDs: Clinic['clinicid'][];
  /** The weekday of each schedule entry. 0 is Monday. */
  schedules: number[];
  /** A clinic with two schedule entries on a weekday occurs twice in the list of that weekday. */
  clinicObjectsByDayOfWeek: Record<number, Clinic[]>;
};

type DoctorClinics = Partial<Pick<Doctor, 'clinics' | 'hmos'>>;

/**
 * Groups a doctor's visible clinics by the types of consultations that they offer. The groups `virtual` and `onsite`
 * contain the clinics by weekday, the other groups by id.
 */
export function groupDoctorClinicSchedules({ clinics = [] }: DoctorClinics = {}) {
  const visibleClinics = clinics.filter(({ visible }) => visible);
  const offersConsultations = ({ virtual, onsite }: Clinic) => virtual || onsite;
  const onlineClinics = visibleClinics.filter(({ virtual }) => virtual);
  const onsiteClinics = visibleClinics.filter(({ onsite }) => onsite);
  const onlineOrOnsiteClinics = visibleClinics.filter(offersConsultations);
  const otherClinics = visibleClinics.filter((clinic) => !offersConsultations(clinic));
  return {
    virtual: groupByWeekday(onlineClinics),
    onsite: groupByWeekday(onsiteClinics),
    combined: indexById(onlineOrOnsiteClinics),
    justVisible: indexById(otherClinics),
  };
}

/**
 * Returns the clinics for online consultations by weekday, and a list of the clinics for on-site consultations.
 * @unused
 */
export function groupSingleDoctorSchedules(doctor: DoctorClinics = {}) {
  const { virtual: onlineGroup, onsite: onsiteGroup } = groupDoctorClinicSchedules(doctor);
  const onsiteClinics = onsiteGroup.clinics;
  const clinicSummariesByWeekday: Record<string, Pick<Clinic, 'clinicid' | 'name'>[]> = {};
  for (const [weekday, clinics] of Object.entries(onlineGroup.clinicObjectsByDayOfWeek)) {
    clinicSummariesByWeekday[weekday] = clinics.map(({ clinicid, name }) => ({ clinicid, name }));
  }
  return {
    virtual: {
      clinics: onlineGroup.clinics,
      schedules: onlineGroup.schedules,
      clinicid: onlineGroup.clinicIDs,
      clinicObjectsByDayOfWeek: clinicSummariesByWeekday,
    },
    onsite: onsiteClinics,
    hmos: doctor.hmos,
  };
}

export const clinicsByTypeFilter =
  (isVirtual: boolean) =>
  ({ visible, virtual, onsite }: Clinic): boolean =>
    visible && (isVirtual ? virtual : onsite);

function groupByWeekday(clinics: Clinic[]): DayGroup {
  const clinicObjectsByDayOfWeek: Record<number, Clinic[]> = {};
  for (const clinic of clinics) {
    for (const { dayofweek: weekday } of clinic.schedule) {
      clinicObjectsByDayOfWeek[weekday] ??= [];
      clinicObjectsByDayOfWeek[weekday].push(clinic);
    }
  }
  const scheduleEntries = clinics.flatMap(({ schedule }) => schedule);
  const weekdaysOfEntries = scheduleEntries.map(({ dayofweek }) => dayofweek);
  return {
    clinics,
    clinicIDs: clinics.map(getClinicId),
    schedules: weekdaysOfEntries,
    clinicObjectsByDayOfWeek,
  };
}

const indexById = (clinics: Clinic[]) => ({
  clinicIDs: clinics.map(getClinicId),
  clinicIDsObj: Object.fromEntries(clinics.map((clinic) => [clinic.clinicid, clinic])),
});

const getClinicId = ({ clinicid }: Clinic) => clinicid;
