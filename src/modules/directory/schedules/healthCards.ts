import { getUniqueContents } from '@/core/lists';
import type { Clinic, Doctor } from '@/modules/queueTokens/types';

import { dowValidToAvailableDOWs } from './dayMaps';

/*
 * An HMO is a health insurer. Patients show its health card at a clinic. Doctors accept a card only at some of their
 * clinics, and only on some weekdays. In this file, weekday 0 is Monday.
 */

type ClinicID = Clinic['clinicid'];
type ClinicsById = Record<string, Clinic>;

/** A company that works with the app, such as an HMO. */
type Partner = { partnercode: string; name?: string; partnertype?: string };

/** A health card with the weekdays when the doctor accepts it. */
export type AvailableHMO = {
  partnercode: string;
  name?: string;
  availableDays__f2f: number[];
  availableDays__virtual: number[];
};

/** The weekdays by HMO code and clinic id. */
export type HMOObject = Record<string, Record<string, { f2favailability: number[]; virtualavailability: number[] }>>;

/** The ids of the clinics by HMO code, type of consultation and weekday. */
type HMOObjectByDay = Record<string, Record<'onsite' | 'virtual', Record<number, ClinicID[]>>>;

/** The weekdays when one clinic accepts a health card. */
type ClinicWeekdays = { clinicid: ClinicID; onsiteWeekdays: number[]; onlineWeekdays: number[] };

export const getHMOPartnersList = <AnyPartner extends Partner>(partners: AnyPartner[] = []): AnyPartner[] =>
  partners.filter(({ partnertype }) => partnertype === 'hmo');

/** Returns the weekdays when the clinic is open and the bit mask allows the health card. */
function getAcceptedWeekdays({ schedule }: Clinic, availabilityMask = 0): number[] {
  if (availabilityMask <= 0) return [];
  const openWeekdays = schedule.map(({ dayofweek }) => dayofweek);
  return openWeekdays.filter((weekday) => dowValidToAvailableDOWs(weekday, availabilityMask));
}

const sortWeekdays = (weekdays: number[]): number[] => getUniqueContents(weekdays).sort((a, b) => a - b);

function groupClinicIdsByWeekday(clinics: { clinicid: ClinicID; weekdays: number[] }[]): Record<number, ClinicID[]> {
  const clinicIds: Record<number, ClinicID[]> = {};
  for (const { clinicid, weekdays } of clinics) {
    for (const weekday of weekdays) clinicIds[weekday] = [...(clinicIds[weekday] ?? []), clinicid];
  }
  return clinicIds;
}

/** Returns the health cards that at least one of the clinics accepts on a weekday when it is open. */
export function getAvailableHMOBasedOnClinicSchedules(
  partners: Partner[] = [],
  doctorHMOs: Doctor['hmos'] = {},
  clinics: ClinicsById = {},
) {
  const availableHMOs: AvailableHMO[] = [];
  const hmoObject: HMOObject = {};
  const hmoObjectByDay: HMOObjectByDay = {};

  for (const { hmocode, schedule } of Object.values(doctorHMOs)) {
    const partner = partners.find(({ partnercode }) => partnercode === hmocode);
    const acceptingClinics = schedule
      .map(({ clinicid, f2favailability, virtualavailability }): ClinicWeekdays => {
        const clinic = clinics[clinicid];
        const onsiteWeekdays = clinic?.onsite ? getAcceptedWeekdays(clinic, f2favailability) : [];
        const onlineWeekdays = clinic?.virtual ? getAcceptedWeekdays(clinic, virtualavailability) : [];
        return { clinicid, onsiteWeekdays, onlineWeekdays };
      })
      .filter(({ onsiteWeekdays, onlineWeekdays }) => onsiteWeekdays.length || onlineWeekdays.length);
    if (!partner || !acceptingClinics.length) continue;

    availableHMOs.push({
      partnercode: hmocode,
      name: partner.name,
      availableDays__f2f: sortWeekdays(acceptingClinics.flatMap(({ onsiteWeekdays }) => onsiteWeekdays)),
      availableDays__virtual: sortWeekdays(acceptingClinics.flatMap(({ onlineWeekdays }) => onlineWeekdays)),
    });
    hmoObject[hmocode] = Object.fromEntries(
      acceptingClinics.map(({ clinicid, onsiteWeekdays, onlineWeekdays }) => [
        clinicid,
        { f2favailability: onsiteWeekdays, virtualavailability: onlineWeekdays },
      ]),
    );
    hmoObjectByDay[hmocode] = {
      onsite: groupClinicIdsByWeekday(
        acceptingClinics.map(({ clinicid, onsiteWeekdays }) => ({ clinicid, weekdays: onsiteWeekdays })),
      ),
      virtual: groupClinicIdsByWeekday(
        acceptingClinics.map(({ clinicid, onlineWeekdays }) => ({ clinicid, weekdays: onlineWeekdays })),
      ),
    };
  }
  return { availableHMOs, hmoObject, hmoObjectByDay };
}

/** Returns the available health cards for a booking, also separately for online and on-site consultations. */
export function getAvailableHMO(
  partnersByCode: Record<string, Partner> = {},
  doctorHMOs?: Doctor['hmos'],
  clinics?: ClinicsById,
) {
  const partners = Object.values(partnersByCode);
  const { availableHMOs, hmoObject } = getAvailableHMOBasedOnClinicSchedules(partners, doctorHMOs, clinics);
  const hmoByType = {
    virtual: availableHMOs.filter(({ availableDays__virtual }) => availableDays__virtual.length),
    onsite: availableHMOs.filter(({ availableDays__f2f }) => availableDays__f2f.length),
  };
  return { availableHMOs, hmoObject, hmoByType, hmoCount: availableHMOs.length };
}

/**
 * Returns the clinics that accept the health card for this type of consultation, with the weekdays in `__hmoDays`.
 * Without a health card, returns all clinics.
 */
export function getAvailableClinicsByHMO(
  hmoCode: string | undefined,
  isOnline: boolean,
  clinics: Clinic[],
  hmoObject: HMOObject = {},
): (Clinic & { __hmoDays?: number[] })[] {
  if (!hmoCode) return clinics;
  return clinics.flatMap((clinic) => {
    const clinicWeekdays = hmoObject[hmoCode]?.[clinic.clinicid];
    const weekdays = isOnline ? clinicWeekdays?.virtualavailability : clinicWeekdays?.f2favailability;
    return weekdays?.length ? { ...clinic, __hmoDays: sortWeekdays(weekdays) } : [];
  });
}
