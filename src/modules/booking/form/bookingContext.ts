import type { RootState } from '@/core/store/rootReducer';
import { getTokenFromPatientKey } from '@/modules/queueTokens/people/patientKey';
import { findMergedInto } from '@/modules/queueTokens/records/findMergedInto';
import type { DoctorDetails } from '@/modules/queueTokens/types';

import { NEW_PATIENT } from '../constants';
import type { BookingParams } from '../routeNames';
import type { SharedData } from '../types';

export type BookingContext = ReturnType<typeof getBookingContext>;

/** Returns the account's patients who can book with this doctor, as keys of the doctor's `patients` in the store. */
export function getPatientKeys({ Account, DoctorPatientsList }: RootState, doctorID = ''): string[] {
  const { doctors, blocking, merged: replacedRecords } = DoctorPatientsList;
  const allPatientKeys = Object.keys(doctors[doctorID]?.patients ?? {});
  return allPatientKeys.filter((patientKey) => {
    const token = getTokenFromPatientKey(patientKey);
    const isRecordValid = Boolean(Account.details.validTokenObjectsByToken[token]);
    const isRecordBlocked = Boolean(blocking[token]?.blockbooking);
    const isRecordReplaced = token in replacedRecords;
    return isRecordValid && !isRecordBlocked && !isRecordReplaced;
  });
}

/** Returns the data in the store that the booking form needs for these route params. */
export function getBookingContext(state: RootState, params: BookingParams) {
  const { doctors, patients, data: patientRecords } = state.DoctorPatientsList;
  const { sessionObj } = state.SearchBot;
  const account = state.Account.details;
  const inviteData = state.Invites.inviteData[params.invitetoken ?? ''];
  const requestedUsertag = inviteData?.usertag || params.usertag;
  const doctor: Partial<DoctorDetails> | undefined =
    doctors[params.doctorID ?? ''] ?? state.Booking.doctorData[requestedUsertag ?? ''];
  const doctorID = params.doctorID ?? doctor?.id ?? doctor?.doctorid;
  const usertag = requestedUsertag || doctor?.profiletag || doctor?.usertag;
  const isInviteForNewPatient = inviteData?.matchtype === NEW_PATIENT;
  const lastBookingsByDoctor = account.lastbookingdetails ?? {};
  const lastCardAtDoctor = lastBookingsByDoctor[usertag ?? '']?.hmo;
  const lastCardAnywhere = Object.values(lastBookingsByDoctor).findLast(({ hmo }) => hmo)?.hmo;
  // The store may already contain a newer conversation with the health assistant, which didn't lead to this booking.
  const isSessionOfBooking = params._bookingSession && params._bookingSession === sessionObj.sessionID;

  return {
    params,
    account,
    inviteData,
    doctor,
    doctorID,
    usertag,
    patients,
    isInviteForNewPatient,
    patientKeys: isInviteForNewPatient ? [] : getPatientKeys(state, doctorID),
    /** The token of the record that has replaced the invited patient's record, if the clinic has merged the two. */
    mergedIntoToken: findMergedInto(state.DoctorPatientsList, inviteData?.patienttoken ?? ''),
    /** The patient of the existing request in `params.consultationDetails`. */
    requestPatientID: patientRecords[params.consultationDetails?.token ?? '']?.patient,
    filters: params.filters ?? state.Booking.filters,
    /** The health card that was last used for a booking, preferably with this doctor. */
    lastHealthCard: lastCardAtDoctor || lastCardAnywhere,
    partners: state.Partner.partners,
    /** The conversation with the health assistant that led to this booking. */
    assistantSession: isSessionOfBooking ? sessionObj : undefined,
    bookingDetails: state.OnDemand.bookingsObj[params.bookingID ?? ''] as SharedData['bookingDetails'],
  };
}
