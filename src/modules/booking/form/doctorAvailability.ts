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
import { fetchMissingDetails } from '@/modules/queueTokens/provider/useDetailsRefresh';
import { getDoctorDetails } from '@/modules/queueTokens/service';

import { ErrorType } from '../constants';
import type { DoctorAvailability } from '../types';
import type { BookingContext } from './bookingContext';

type FetchOptions = {
  /** Whether the patient can book although some patient records could not be fetched. */
  canBookWithMissingRecords: boolean;
};

/**
 * Returns a function that fetches when, where and with which health cards the doctor can be booked. It resolves to
 * `undefined` if the account isn't allowed to book this doctor.
 *
 * By default, the function rejects while patient records are missing, because an existing patient could be booked as a
 * new patient, at another price.
 */
export function createAvailabilityFetcher(getContext: () => BookingContext, onDoctorFetched: () => void) {
  const sendCachedRequest = createRequestCache();

  return async ({ canBookWithMissingRecords }: FetchOptions): Promise<DoctorAvailability | undefined> => {
    if (!getContext().account.blockbooking) await FetchAccountDetails();
    const context = getContext();
    const { usertag: doctorTag = '', doctorID, params, inviteData, isInviteForNewPatient } = context;
    if (context.account.blockbooking?.includes(doctorTag)) return undefined;
    // To complete the letter of authorisation (LOA) of an existing booking request, the form only needs the insurer.
    if (params.consultationDetails && !inviteData) {
      const insurerCode = params.consultationDetails.hmo;
      const { doctor: storedDoctor, partners: storedPartners } = context;
      const isInsurerStored = storedPartners.some(({ partnercode }) => partnercode === insurerCode);
      const partners = isInsurerStored ? storedPartners : await sendCachedRequest('partners', fetchPartners);
      return createAvailability(storedDoctor, partners);
    }

    const doctorRequest = sendCachedRequest('doctor', () => fetchDoctor(doctorTag));
    const [doctor, partners, session, blockOffs, hasAllPatients] = await Promise.all([
      doctorRequest,
      sendCachedRequest('partners', fetchPartners),
      sendCachedRequest('session', async () => {
        // The directory's data extends the doctor's stored details, so these details have to be stored first.
        await doctorRequest;
        const directoryDoctor = await findDoctor(doctorTag, { save: true });
        onDoctorFetched();
        return directoryDoctor?.onDemandSession;
      }),
      sendCachedRequest('blockOffs', async () => {
        const { id, doctorid } = await doctorRequest;
        return fetchBlockedDays(doctorTag, doctorID ?? id ?? doctorid ?? '');
      }),
      fetchMissingPatientDetails(inviteData?.patienttoken),
      // The server's time determines which days can still be booked.
      sendCachedRequest('time', getServerTime).catch(() => {}),
    ]);
    if (doctor.bookable === false) throw new Error(ErrorType.DoctorUnavailable);

    const hasCampaign = session?.campaigns.some(({ campaignid }) => campaignid && campaignid === params.campaignID);
    const canConsultNow = hasCampaign && !params.invitetoken && hasValidODSession(session);
    const onDemandSession = canConsultNow ? session : undefined;
    const hasMissingPatients = !hasAllPatients && !isInviteForNewPatient;
    const canBookWithoutAllPatients = !inviteData && (canBookWithMissingRecords || canConsultNow);
    const canContinue = !hasMissingPatients || canBookWithoutAllPatients;
    // A rejection without a reason counts as an outage, so the form tries again automatically.
    if (!canContinue) return Promise.reject();
    return { ...createAvailability(doctor, partners, blockOffs), onDemandSession, hasMissingPatients };
  };
}

/**
 * Returns a function that sends each request only once. The name identifies the request. If the request has failed, the
 * next call with the same name sends it again.
 */
function createRequestCache() {
  const requestsByName: Record<string, Promise<unknown>> = {};
  return <ResponseBody>(requestName: string, sendRequest: () => Promise<ResponseBody>) => {
    requestsByName[requestName] ??= sendRequest().catch((error) => {
      delete requestsByName[requestName];
      throw error;
    });
    return requestsByName[requestName] as Promise<ResponseBody>;
  };
}

/**
 * The doctor's details are only fetched again if they are older than this. Usually, the button that opens the form has
 * just fetched them.
 */
const maxDetailsAgeSeconds = 3;

const fetchDoctor = (doctorTag: string) =>
  getDoctorDetails(doctorTag, maxDetailsAgeSeconds).catch((rejection) => {
    // `getDoctorDetails` also rejects if the request was successful, but the response doesn't contain the doctor.
    const hasErrorStatus = rejection.status !== undefined && rejection.status !== 200;
    const hasRequestFailed = hasErrorStatus || isOutage(rejection);
    throw hasRequestFailed ? rejection : new Error(ErrorType.DoctorUnavailable);
  });

const fetchBlockedDays = (doctorTag: string, doctorID: string) =>
  getBlockedDatesByDoctorTag(doctorTag, doctorID).catch((error) => {
    throw new Error(ErrorType.FetchBlockedDays, { cause: error });
  });

/**
 * Fetches missing details of the account's patient records into the store. Resolves to false if some details are still
 * missing.
 */
function fetchMissingPatientDetails(invitedToken?: string): Promise<boolean> {
  const { merged: mergedRecords } = store.getState().DoctorPatientsList;
  const isInvitedRecordMerged = invitedToken !== undefined && invitedToken in mergedRecords;
  // If the clinic has merged the invited patient's record, any other record can be the one that replaces it.
  const needsAllRecords = !invitedToken || isInvitedRecordMerged;
  const request = needsAllRecords ? fetchMissingDetails() : fetchMissingDetails(invitedToken);
  return request.then(
    () => true,
    () => false,
  );
}

function createAvailability(
  doctor: DoctorAvailability['doctor'],
  partners: PartnerRecord[],
  blockOffs: BlockOff[] = [],
): DoctorAvailability {
  const insurers = getHMOPartnersList(partners);
  const hmoPartnersObject = Object.fromEntries(insurers.map((insurer) => [insurer.partnercode, insurer]));
  const doctorSchedules = groupDoctorClinicSchedules(doctor);
  return {
    doctor,
    doctorSchedules,
    hmoPartnersObject,
    ...getAvailableHMO(hmoPartnersObject, doctor?.hmos, doctorSchedules.combined.clinicIDsObj),
    v2BlockedDays: getClosedDays(doctor, blockOffs),
  };
}
