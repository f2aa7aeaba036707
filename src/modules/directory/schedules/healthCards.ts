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

/** The weekdays when a clinic accepts a health card, by the code of the insurer (HMO) and the id of the clinic. */
export type HMOObject = Record<string, Record<string, { f2favailability: number[]; virtualavailability: number[] }>>;

/** The clinics that accept a health card, by the code of the insurer, the type of consultation and the weekday. */
type HMOObjectByDay = Record<string, Record<'onsite' | 'virtual', Record<number, ClinicID[]>>>;

type HealthCard = NonNullable<Doctor['hmos']>[string];

type ClinicWithCardWeekdays = { clinicid: ClinicID; onsiteWeekdays: number[]; onlineWeekdays: number[] };

export const getHMOPartnersList = <AnyPartner extends Partner>(partners: AnyPartner[] = []): AnyPartner[] =>
  partners.filter(({ partnertype }) => partnertype === 'hmo');

/**
 * Returns the weekdays when the clinic is open and accepts the health card. `availabilityMask` has one bit for each
 * weekday.
 */
function getAcceptedWeekdays({ schedule }: Clinic, availabilityMask = 0): number[] {
  if (availabilityMask <= 0) return [];
  const openWeekdays = schedule.map(({ dayofweek }) => dayofweek);
  return openWeekdays.filter((weekday) => dowValidToAvailableDOWs(weekday, availabilityMask));
}

const sortWeekdays = (weekdays: number[]): number[] => getUniqueContents(weekdays).sort((a, b) => a - b);

/** Returns the clinics that accept a health card, with the weekdays when they accept it. */
function getClinicsAcceptingCard(
  cardSchedule: HealthCard['schedule'],
  clinicsById: ClinicsById,
): ClinicWithCardWeekdays[] {
  const clinicsWithWeekdays = cardSchedule.map(({ clinicid, f2favailability, virtualavailability }) => {
    const clinic = clinicsById[clinicid];
    const onsiteWeekdays = clinic?.onsite ? getAcceptedWeekdays(clinic, f2favailability) : [];
    const onlineWeekdays = clinic?.virtual ? getAcceptedWeekdays(clinic, virtualavailability) : [];
    return { clinicid, onsiteWeekdays, onlineWeekdays };
  });
  return clinicsWithWeekdays.filter(
    ({ onsiteWeekdays, onlineWeekdays }) => onsiteWeekdays.length || onlineWeekdays.length,
  );
}

function groupClinicIdsByWeekday(
  clinics: ClinicWithCardWeekdays[],
  weekdaysField: 'onsiteWeekdays' | 'onlineWeekdays',
) {
  const clinicIds: Record<number, ClinicID[]> = {};
  for (const clinic of clinics) {
    for (const weekday of clinic[weekdaysField]) {
      clinicIds[weekday] = [...(clinicIds[weekday] ?? []), clinic.clinicid];
    }
  }
  return clinicIds;
}

/** Returns the health cards that at least one of the clinics accepts. */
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
    const acceptingClinics = getClinicsAcceptingCard(schedule, clinics);
    if (!partner || !acceptingClinics.length) continue;

    availableHMOs.push({
      partnercode: hmocode,
      name: partner.name,
      availableDays__f2f: sortWeekdays(acceptingClinics.flatMap(({ onsiteWeekdays }) => onsiteWeekdays)),
      availableDays__virtual: sortWeekdays(acceptingClinics.flatMap(({ onlineWeekdays }) => onlineWeekdays)),
    });
    const weekdaysByClinic: HMOObject[string] = {};
    for (const { clinicid, onsiteWeekdays, onlineWeekdays } of acceptingClinics) {
      weekdaysByClinic[clinicid] = { f2favailability: onsiteWeekdays, virtualavailability: onlineWeekdays };
    }
    hmoObject[hmocode] = weekdaysByClinic;
    hmoObjectByDay[hmocode] = {
      onsite: groupClinicIdsByWeekday(acceptingClinics, 'onsiteWeekdays'),
      virtual: groupClinicIdsByWeekday(acceptingClinics, 'onlineWeekdays'),
    };
  }
  return { availableHMOs, hmoObject, hmoObjectByDay };
}

/** Returns the health cards with which the patient can book a consultation. */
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
 * Returns the clinics that accept the health card for the given type of consultation. `__hmoDays` contains the weekdays
 * when a clinic accepts the card.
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
