import { instantNow } from '@/core/clock';
import { isOutage } from '@/core/requests/RequestFailure';
import { getServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';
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
import { fetchPartners } from '@/modules/orders/partners/service';
import { recordsWithoutDetails } from '@/modules/queueTokens/provider/useDetailsRefresh';
import { getDoctorDetails, verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

import { ErrorType, NEW_PATIENT } from '../constants';
import type { BookingError, Offer } from '../types';
import type { Known } from './known';

/** Why the form can't begin; `cause` is the failed request. */
export class NoOffer extends Error {
  readonly errorType: BookingError['errorType'];

  constructor(errorType: BookingError['errorType'], cause?: unknown) {
    super(errorType, { cause });
    this.errorType = errorType;
  }
}

const failing =
  (errorType: BookingError['errorType']) =>
  (failure: unknown): never => {
    throw new NoOffer(errorType, failure);
  };

/** Remembers each answer under its name, but no failure: that part is asked for again. */
function createKeeper() {
  const held: Record<string, Promise<unknown> | undefined> = {};
  return <Value>(name: string, read: () => Promise<Value>): Promise<Value> => {
    const reading = (held[name] ?? read()) as Promise<Value>;
    held[name] = reading;
    reading.catch(() => {
      held[name] = undefined;
    });
    return reading;
  };
}

/**
 * Gives what fetches when, where, for whom and with which cards the doctor can be booked: nothing where the account may
 * not. Of several failures it tells the gravest. Called again, it asks only for what is missing.
 *
 * Who isn't known to be the doctor's patient would be booked as a new one, at another price. But a record that doesn't
 * even come when the patient asks for it again keeps nobody from booking: the form then says that somebody is missing.
 */
export function createOffer(known: () => Known, onDoctorKnown: () => void) {
  const keep = createKeeper();

  return async (isAskedAgain = false): Promise<Offer | undefined> => {
    await keep('account', fetchAccount);
    const { usertag = '', doctorID, params, inviteData, account, ...stored } = known();
    if (account.blockbooking?.includes(usertag)) return undefined;
    if (params.consultationDetails && !inviteData) {
      const isInsurerKnown = stored.partners.some(({ partnercode }) => partnercode === params.consultationDetails?.hmo);
      return offerOf(stored.doctor, isInsurerKnown ? stored.partners : await keep('partners', fetchInsurers));
    }

    const patientsAsked = keep('patients', () => fetchPatients(inviteData?.patienttoken));
    const partnersAsked = keep('partners', fetchInsurers);
    const doctorAsked = keep('doctor', () => fetchDoctor(usertag));
    // What the directory adds to a doctor's details is stored after these.
    const listedAsked = keep('listed', () => doctorAsked.then(() => findDoctor(usertag, { save: true })));
    const blockOffsAsked = keep('blockOffs', () =>
      doctorAsked.then(({ id, doctorid }) => getBlockedDatesByDoctorTag(usertag, doctorID ?? id ?? doctorid ?? '')),
    );
    const timeAsked = keep('time', getServerTime);
    await Promise.allSettled([patientsAsked, partnersAsked, doctorAsked, listedAsked, blockOffsAsked, timeAsked]);

    const partners = await partnersAsked;
    const doctor = await doctorAsked;
    const listed = await listedAsked.catch(failing(ErrorType.UnableToFetchDoctorData));
    await keep('announcement', async () => onDoctorKnown());
    if (doctor.bookable === false) throw new NoOffer(ErrorType.DoctorUnavailable);
    const blockOffs = await blockOffsAsked.catch(failing(ErrorType.FetchBlockedDays));

    const session = listed?.onDemandSession;
    const isAskedFor = session?.campaigns.some(({ campaignid }) => campaignid && campaignid === params.campaignID);
    const onDemandSession = isAskedFor && !params.invitetoken && hasValidODSession(session) ? session : undefined;
    const isForNewPatient = Boolean(onDemandSession) || inviteData?.matchtype === NEW_PATIENT;
    let lacksPatients = false;
    if (!isForNewPatient)
      await patientsAsked.catch((failure) => {
        if (inviteData || !isAskedAgain) throw failure;
        lacksPatients = true;
      });
    return { ...offerOf(doctor, partners, blockOffs), onDemandSession, isForNewPatient, lacksPatients };
  };
}

const fetchAccount = async () => {
  const isKnown = store.getState().Account.details.blockbooking;
  if (!isKnown) await FetchAccountDetails().catch(failing(ErrorType.UnableToFetchPatients));
};

/** All of the account's, or the one who is invited. */
async function fetchPatients(invited?: string) {
  const unknown = recordsWithoutDetails(store.getState()).filter(({ token }) => !invited || token === invited);
  const lacksAny = await verifyAndGetTokenDetailsBatched(unknown);
  if (lacksAny) throw new NoOffer(ErrorType.UnableToFetchPatients);
}

const fetchInsurers = () => fetchPartners().catch(failing(ErrorType.UnableToFetchPartnerData));

/** In seconds: the button that opened the form has fetched the details just now. */
const maxAge = 3;

const fetchDoctor = (doctorTag: string) =>
  getDoctorDetails(doctorTag, maxAge).catch((failure) => {
    const isNobody = (failure.status ?? 200) === 200 && !isOutage(failure);
    throw new NoOffer(isNobody ? ErrorType.DoctorUnavailable : ErrorType.UnableToFetchDoctorData, failure);
  });

function offerOf(doctor: Offer['doctor'], partners: PartnerRecord[], blockOffs: BlockOff[] = []): Offer {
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
