import { getUniqueContents } from '@/core/lists';
import type { Clinic, Doctor } from '@/modules/queueTokens/types';

import { dowValidToAvailableDOWs } from './dayMaps';

type Partner = { partnercode: string; name?: string; partnertype?: string };
type ClinicsById = Record<string, Clinic>;

/** A health card that a doctor takes, with its weekdays (0 is Monday) for visits and for online consultations. */
export type AvailableHMO = {
  partnercode: string;
  name?: string;
  availableDays__f2f: number[];
  availableDays__virtual: number[];
};

/** The weekdays by card and clinic. */
export type HMOObject = Record<string, Record<string, { f2favailability: number[]; virtualavailability: number[] }>>;

/** The clinics by card, kind of consultation and weekday. */
type HMOObjectByDay = Record<string, Record<'onsite' | 'virtual', Record<number, Clinic['clinicid'][]>>>;

export const getHMOPartnersList = <Given extends Partner>(partners: Given[] = []): Given[] =>
  partners.filter(({ partnertype }) => partnertype === 'hmo');

const openDays = ({ schedule }: Clinic, mask = 0) =>
  schedule.map(({ dayofweek }) => dayofweek).filter((day) => mask > 0 && dowValidToAvailableDOWs(day, mask));

const inOrder = (days: number[]) => getUniqueContents(days).sort((a, b) => a - b);

function clinicsByDay(uses: [Clinic['clinicid'], number[]][]) {
  const byDay: Record<number, Clinic['clinicid'][]> = {};
  for (const [clinicid, days] of uses) for (const day of days) byDay[day] = [...(byDay[day] ?? []), clinicid];
  return byDay;
}

/** The doctor's health cards that can really be used: at a bookable clinic, on a day when it is open. */
export function getAvailableHMOBasedOnClinicSchedules(
  partners: Partner[] = [],
  cards: Doctor['hmos'] = {},
  clinics: ClinicsById = {},
) {
  const availableHMOs: AvailableHMO[] = [];
  const hmoObject: HMOObject = {};
  const hmoObjectByDay: HMOObjectByDay = {};

  for (const { hmocode, schedule } of Object.values(cards)) {
    const partner = partners.find(({ partnercode }) => partnercode === hmocode);
    const uses = schedule.flatMap(({ clinicid, f2favailability, virtualavailability }) => {
      const clinic = clinics[clinicid];
      const visits = clinic?.onsite ? openDays(clinic, f2favailability) : [];
      const online = clinic?.virtual ? openDays(clinic, virtualavailability) : [];
      return visits.length || online.length ? { clinicid, visits, online } : [];
    });
    if (!partner || !uses.length) continue;

    availableHMOs.push({
      partnercode: hmocode,
      name: partner.name,
      availableDays__f2f: inOrder(uses.flatMap(({ visits }) => visits)),
      availableDays__virtual: inOrder(uses.flatMap(({ online }) => online)),
    });
    hmoObject[hmocode] = Object.fromEntries(
      uses.map(({ clinicid, visits, online }) => [clinicid, { f2favailability: visits, virtualavailability: online }]),
    );
    hmoObjectByDay[hmocode] = {
      onsite: clinicsByDay(uses.map(({ clinicid, visits }) => [clinicid, visits])),
      virtual: clinicsByDay(uses.map(({ clinicid, online }) => [clinicid, online])),
    };
  }
  return { availableHMOs, hmoObject, hmoObjectByDay };
}

/** The same for booking, from the insurers by their code. */
export function getAvailableHMO(partners: Record<string, Partner> = {}, cards?: Doctor['hmos'], clinics?: ClinicsById) {
  const { availableHMOs, hmoObject } = getAvailableHMOBasedOnClinicSchedules(Object.values(partners), cards, clinics);
  const hmoByType = {
    virtual: availableHMOs.filter((card) => card.availableDays__virtual.length),
    onsite: availableHMOs.filter((card) => card.availableDays__f2f.length),
  };
  return { availableHMOs, hmoObject, hmoByType, hmoCount: availableHMOs.length };
}

/** The clinics that take a card for this kind of consultation, each with its days; without a card all of them. */
export function getAvailableClinicsByHMO(
  code: string | undefined,
  isOnline: boolean,
  clinics: Clinic[],
  hmoObject: HMOObject = {},
): (Clinic & { __hmoDays?: number[] })[] {
  if (!code) return clinics;
  return clinics.flatMap((clinic) => {
    const days = hmoObject[code]?.[clinic.clinicid]?.[isOnline ? 'virtualavailability' : 'f2favailability'];
    return days?.length ? { ...clinic, __hmoDays: inOrder(days) } : [];
  });
}
