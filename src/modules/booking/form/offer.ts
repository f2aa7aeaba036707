import { instantNow } from '@/core/clock';
import { isOutage } from '@/core/requests/RequestFailure';
import { getServerTime } from '@/core/serverTime';
import { getBlockedDatesByDoctorTag } from '@/modules/appointments/blockedDates';
import type { BlockOff } from '@/modules/appointments/types';
import {
  getAggregatedBlockoffSchedule,
  getClinicBlockedDatesByAllowance,
} from '@/modules/directory/schedules/blockOffs';
import { groupDoctorClinicSchedules } from '@/modules/directory/schedules/clinicGroups';
import { getAvailableHMO, getHMOPartnersList } from '@/modules/directory/schedules/healthCards';
import { findDoctor } from '@/modules/directory/service';
import { hasValidODSession } from '@/modules/onDemand/sessions';
import type { PartnerRecord } from '@/modules/orders/partners/replies';
import { getPartnerData } from '@/modules/orders/partners/service';
import { getDoctorDetails } from '@/modules/queueTokens/service';
import type { DoctorDetails } from '@/modules/queueTokens/types';

import { ErrorType } from '../constants';
import type { BookingError, Offer } from '../types';
import type { Known } from './known';

/** Why the form can't begin. */
export class NoOffer extends Error {
  readonly errorType: BookingError['errorType'];

  constructor(errorType: BookingError['errorType']) {
    super(errorType);
    this.errorType = errorType;
  }
}

const failing = (errorType: BookingError['errorType']) => (): never => {
  throw new NoOffer(errorType);
};

/** Fetches when, where and with which cards the doctor can be booked. Of several failures it gives the gravest. */
export async function fetchOffer({ usertag = '', doctorID, params }: Known, onDoctorKnown: () => void): Promise<Offer> {
  const partnersAsked = fetchPartners();
  const doctorAsked = fetchDoctor(usertag);
  // What the directory adds to a doctor's details is stored after these.
  const listedAsked = doctorAsked.then(() => findDoctor(usertag, { save: true }));
  const blockOffsAsked = doctorAsked.then(({ id, doctorid }) =>
    getBlockedDatesByDoctorTag(usertag, doctorID ?? id ?? doctorid ?? ''),
  );
  await Promise.allSettled([partnersAsked, doctorAsked, listedAsked, blockOffsAsked, getServerTime()]);

  const partners = await partnersAsked;
  const doctor = await doctorAsked;
  const listed = await listedAsked.catch(failing(ErrorType.UnableToFetchDoctorData));
  onDoctorKnown();
  if (doctor.bookable === false) throw new NoOffer(ErrorType.DoctorUnavailable);
  const blockOffs = await blockOffsAsked.catch(failing(ErrorType.FetchBlockedDays));

  const session = listed?.onDemandSession;
  const isAskedFor = session?.campaigns.some(({ campaignid }) => campaignid && campaignid === params.campaignID);
  const onDemandSession = isAskedFor && !params.invitetoken && hasValidODSession(session) ? session : undefined;
  return { ...offerOf(doctor, partners, blockOffs), onDemandSession };
}

const fetchPartners = () =>
  new Promise<PartnerRecord[]>((success, reject) => getPartnerData({ success, catch: reject }, true)).catch(
    failing(ErrorType.UnableToFetchPartnerData),
  );

/** In seconds: the button that opened the form has fetched the details just now. */
const maxAge = 3;

const fetchDoctor = (doctorTag: string) =>
  new Promise<DoctorDetails>((success, reject) =>
    getDoctorDetails({ doctorTag, maxAge, success, catch: reject }),
  ).catch((failure?: { status?: number }) => {
    const isNobody = !failure || (failure.status === 200 && !isOutage(failure));
    throw new NoOffer(isNobody ? ErrorType.DoctorUnavailable : ErrorType.UnableToFetchDoctorData);
  });

export function offerOf(doctor: Offer['doctor'], partners: PartnerRecord[], blockOffs: BlockOff[] = []): Offer {
  const doctorSchedules = groupDoctorClinicSchedules(doctor);
  const clinics = doctorSchedules.combined.clinicIDsObj;
  const hmoPartnersObject = Object.fromEntries(getHMOPartnersList(partners).map((one) => [one.partnercode, one]));

  const v2BlockedDays = getAggregatedBlockoffSchedule(blockOffs);
  const { LatestBookingTimeNoSlotMinutes: minutes, LatestBookingTimeNoSlotReference: reference } = doctor ?? {};
  const now = instantNow().toISOString();
  if (reference && minutes != null) {
    for (const [id, days] of Object.values(v2BlockedDays).flatMap((byClinic) => Object.entries(byClinic))) {
      const clinic = clinics[id];
      if (clinic) days.push(...getClinicBlockedDatesByAllowance(clinic, minutes, reference, now));
    }
  }

  return {
    doctor,
    doctorSchedules,
    hmoPartnersObject,
    ...getAvailableHMO(hmoPartnersObject, doctor?.hmos, clinics),
    v2BlockedDays,
  };
}
