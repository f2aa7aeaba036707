import { isOutage } from '@/core/requests/RequestFailure';
import { getServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { getBlockedDatesByDoctorTag } from '@/modules/appointments/blockedDates';
import type { BlockOff } from '@/modules/appointments/types';
import { getClosedDays } from '@/modules/directory/schedules/blockOffs';
import { groupDoctorClinicSchedules } from '@/modules/directory/schedules/clinicGroups';
import { getAvailableHMO, getHMOPartnersList } from '@/modules/directory/schedules/healthCards';
import { findDoctor } from '@/modules/directory/service';
import { hasValidODSession } from '@/modules/onDemand/sessions';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';
import { fetchPartners } from '@/modules/orders/partners/service';
import { fetchUnknownPeople } from '@/modules/queueTokens/provider/useDetailsRefresh';
import { getDoctorDetails } from '@/modules/queueTokens/service';

import { ErrorType } from '../constants';
import type { Offer } from '../types';
import type { Known } from './known';

/** Remembers each answer under its name, but no failure: that part is asked for again. */
function createKeeper() {
  const held: Record<string, Promise<unknown>> = {};
  return <Value>(name: string, read: () => Promise<Value>) => {
    held[name] ??= read().catch((failure) => {
      delete held[name];
      throw failure;
    });
    return held[name] as Promise<Value>;
  };
}

/**
 * Gives what fetches when, where, for whom and with which cards the doctor can be booked: nothing where the account may
 * not. Called again, it asks only for what is missing.
 *
 * Who isn't known to be the doctor's patient would be booked as a new one, at another price. So without all records
 * there is an offer only if it `mayLackPatients` or the doctor can be consulted now, and never for the one who is invited.
 */
export function createOffer(known: () => Known, onDoctorKnown: () => void) {
  const keep = createKeeper();

  return async (mayLackPatients: boolean): Promise<Offer | undefined> => {
    if (!known().account.blockbooking) await FetchAccountDetails();
    const { usertag = '', doctorID, params, inviteData, isForNewPatient, account, ...stored } = known();
    if (account.blockbooking?.includes(usertag)) return undefined;
    if (params.consultationDetails && !inviteData) {
      const isInsurerKnown = stored.partners.some(({ partnercode }) => partnercode === params.consultationDetails?.hmo);
      return offerOf(stored.doctor, isInsurerKnown ? stored.partners : await keep('partners', fetchPartners));
    }

    const doctorAsked = keep('doctor', () => fetchDoctor(usertag));
    const [doctor, partners, session, blockOffs, lacksAny] = await Promise.all([
      doctorAsked,
      keep('partners', fetchPartners),
      keep('session', async () => {
        // What the directory adds to a doctor's details is stored after these.
        await doctorAsked;
        const listed = await findDoctor(usertag, { save: true });
        onDoctorKnown();
        return listed?.onDemandSession;
      }),
      keep('blockOffs', async () => {
        const { id, doctorid } = await doctorAsked;
        return fetchBlockOffs(usertag, doctorID ?? id ?? doctorid ?? '');
      }),
      lacksPeople(inviteData?.patienttoken),
      keep('time', getServerTime).catch(() => {}),
    ]);
    if (doctor.bookable === false) throw new Error(ErrorType.DoctorUnavailable);

    const isAskedFor = session?.campaigns.some(({ campaignid }) => campaignid && campaignid === params.campaignID);
    const onDemandSession = isAskedFor && !params.invitetoken && hasValidODSession(session) ? session : undefined;
    const lacksPatients = lacksAny && !isForNewPatient;
    const canDoWithout = !inviteData && (mayLackPatients || onDemandSession);
    if (lacksPatients && !canDoWithout) return Promise.reject();
    return { ...offerOf(doctor, partners, blockOffs), onDemandSession, lacksPatients };
  };
}

/** In seconds: the button that opened the form has fetched the details just now. */
const maxAge = 3;

const fetchDoctor = (doctorTag: string) =>
  getDoctorDetails(doctorTag, maxAge).catch((failure) => {
    const isNobody = (failure.status ?? 200) === 200 && !isOutage(failure);
    throw isNobody ? new Error(ErrorType.DoctorUnavailable) : failure;
  });

const fetchBlockOffs = (doctorTag: string, doctorID: string) =>
  getBlockedDatesByDoctorTag(doctorTag, doctorID).catch((failure) => {
    throw new Error(ErrorType.FetchBlockedDays, { cause: failure });
  });

/** Whether it isn't known yet who is behind one of the account's records, or behind the one who is invited. */
function lacksPeople(invited = ''): Promise<boolean> {
  // Of a merged record it takes all of them to tell which one took its place.
  const isMerged = invited in store.getState().DoctorPatientsList.merged;
  return fetchUnknownPeople(isMerged ? undefined : invited).then(
    () => false,
    () => true,
  );
}

function offerOf(doctor: Offer['doctor'], partners: PartnerRecord[], blockOffs: BlockOff[] = []): Offer {
  const doctorSchedules = groupDoctorClinicSchedules(doctor);
  const hmoPartnersObject = Object.fromEntries(getHMOPartnersList(partners).map((one) => [one.partnercode, one]));
  return {
    doctor,
    doctorSchedules,
    hmoPartnersObject,
    ...getAvailableHMO(hmoPartnersObject, doctor?.hmos, doctorSchedules.combined.clinicIDsObj),
    v2BlockedDays: getClosedDays(doctor, blockOffs),
  };
}
