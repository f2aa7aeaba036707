import type { RootState } from '@/core/store/rootReducer';
import { getTokenOfPatient } from '@/modules/queueTokens/people/patientKey';
import { findMergedInto } from '@/modules/queueTokens/records/findMergedInto';
import type { DoctorDetails } from '@/modules/queueTokens/types';

import { NEW_PATIENT } from '../constants';
import type { BookingParams } from '../routeNames';
import type { SharedData } from '../types';

export type Known = ReturnType<typeof knownOf>;

/** The account's patients at this doctor who may book. */
export const profileKeysAt = ({ Account, DoctorPatientsList }: RootState, doctorID = '') => {
  const { doctors, blocking, merged } = DoctorPatientsList;
  return Object.keys(doctors[doctorID]?.patients ?? {}).filter((key) => {
    const token = getTokenOfPatient(key);
    return Account.details.validTokenObjectsByToken[token] && !blocking[token]?.blockbooking && !(token in merged);
  });
};

/** What the store holds on the booking that these parameters ask for. */
export function knownOf(state: RootState, params: BookingParams) {
  const { doctors, patients, data: records } = state.DoctorPatientsList;
  const account = state.Account.details;
  const inviteData = state.Invites.inviteData[params.invitetoken ?? ''];
  const tag = inviteData?.usertag || params.usertag;
  const doctor: Partial<DoctorDetails> | undefined =
    doctors[params.doctorID ?? ''] ?? state.Booking.doctorData[tag ?? ''];
  const doctorID = params.doctorID ?? doctor?.id ?? doctor?.doctorid;
  const usertag = tag || doctor?.profiletag || doctor?.usertag;
  const earlier = account.lastbookingdetails ?? {};
  const isForNewPatient = inviteData?.matchtype === NEW_PATIENT;

  return {
    params,
    account,
    inviteData,
    doctor,
    doctorID,
    usertag,
    patients,
    /** The doctor invites somebody whom they don't know. */
    isForNewPatient,
    profileKeys: isForNewPatient ? [] : profileKeysAt(state, doctorID),
    /** The record into which the clinic has merged the invited one since. */
    heirToken: findMergedInto(state.DoctorPatientsList, inviteData?.patienttoken ?? ''),
    /** Whose request is being completed. */
    patientID: records[params.consultationDetails?.token ?? '']?.patient,
    filters: params.filters ?? state.Booking.filters,
    /** The health card used last with this doctor, or else at all. */
    lastCard: earlier[usertag ?? '']?.hmo || Object.values(earlier).findLast(({ hmo }) => hmo)?.hmo,
    partners: state.Partner.partners,
    // The chat may be about somebody else by now.
    session:
      params._bookingSession && params._bookingSession === state.SearchBot.sessionObj.sessionID
        ? state.SearchBot.sessionObj
        : undefined,
    bookingDetails: state.OnDemand.bookingsObj[params.bookingID ?? ''] as SharedData['bookingDetails'],
  };
}
