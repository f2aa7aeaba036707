import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';
import type { FormPage } from '@/modules/forms/controller/types';
import type { Container, GridBlock } from '@/modules/forms/grid/layout';
import { Language } from '@/texts/Language';

import { PageIDs } from '../constants';
import { getFormMobileNumber, getInsurer, isNewPatient } from '../formData';
import { doesHMOHaveAnyRequiredLOAFields, generateLOAPayload } from '../payloads';
import type { BookingItems, SharedData } from '../types';
import type { BookingContext } from './bookingContext';

/** Determines which pages, items and buttons the form has. Recalculated after each change in the form. */
export type FormConfiguration = {
  hasOnDemandSession: boolean;
  /** Null until the patient has chosen "Consult Now" or "Later". */
  wantsOnDemandSession: boolean | null;
  /** Whether the form asks for the health card before the consultation type. */
  shouldShowHMOFirst: boolean;
  isHMOBooking: boolean;
  /** Whether the patient only completes the letter of authorisation (LOA) of an existing booking request. */
  isLOAUpdate: boolean;
  /**
   * Whether the form shows the account's patients to choose from. On-demand consultations are always for new patients.
   */
  hasProfiles: boolean;
  showMobileNumberFirst: boolean;
  mustShowProfilePage: boolean;
  isVerificationRequired: boolean;
  /** Whether the app can request a letter of authorisation (LOA) from the insurer, at least for some dates. */
  canRequestLOA: boolean;
  canVerifyLOA: boolean;
  /** Whether the insurer requires some fields of the letter of authorisation (LOA) for this consultation type. */
  hmo__hasRequiredFields: boolean;
  /** Whether the app can request a letter of authorisation (LOA) from the insurer for the selected date. */
  hmo__finalCanReallyRequestLOA: boolean;
  hmo__enableSubmitNow: boolean;
  /** Whether the patient can book first, and complete the letter of authorisation (LOA) later. */
  hmo__showSubmitLater: boolean;
};

export function getFormConfiguration(
  formData: BookingItems,
  sharedData: Pick<SharedData, 'onDemandSession' | 'hasKnownPatients' | 'hmoPartnersObject'>,
  context: BookingContext,
): FormConfiguration {
  const { inviteData, isInviteForNewPatient, filters, lastHealthCard, account } = context;
  const { fromSearch, consultationDetails } = context.params;
  const hasOnDemandSession = Boolean(sharedData.onDemandSession);
  const wantsOnDemandSession = hasOnDemandSession && (formData.isOnDemand.value ?? null);
  // For an on-demand consultation, ignore a prefilled health card, because the patient doesn't see it.
  const isHMOBooking = Boolean(formData.healthCard.value) && !wantsOnDemandSession;
  const isLOAUpdate = isHMOBooking && Boolean(consultationDetails);

  const hasProfiles = sharedData.hasKnownPatients && !wantsOnDemandSession;
  const usesAccountNumber = getFormMobileNumber({ hasProfiles }, formData) === account.mobilenumber;
  const hasUnverifiedNumber = isNewPatient(formData) && !usesAccountNumber;
  const hasSelectedPatient = Boolean(formData.patientProfile.value);
  // Only new patients verify their number. If the doctor search has opened the form, assume a new patient until one is
  // selected.
  const isProbablyNewPatient = Boolean(fromSearch);
  const needsVerification = hasSelectedPatient ? hasUnverifiedNumber : isProbablyNewPatient;

  const hasHealthCardFilter = Boolean(fromSearch && filters.hmos?.length);
  const insurer = isHMOBooking ? getInsurer(formData, sharedData) : undefined;
  const selectedDate = formData.clinicVisit.value?.selectedDate;
  const firstDateWithoutLOA = getPhilippineToday().add(insurer?.maxappointmentdays ?? 0, 'day');
  const isDateInLOARange = selectedDate && selectedDate < firstDateWithoutLOA.format(calendarDateFormat);
  const canRequestLOAForDate = Boolean(insurer?.requestloa && isDateInLOARange);
  const hasCompleteLOA = Object.values(generateLOAPayload(formData)).every(Boolean);

  return {
    hasOnDemandSession,
    wantsOnDemandSession,
    shouldShowHMOFirst: Boolean(lastHealthCard || hasHealthCardFilter || inviteData),
    isHMOBooking,
    isLOAUpdate,
    hasProfiles,
    showMobileNumberFirst: !hasProfiles && !isLOAUpdate,
    mustShowProfilePage: !inviteData || isInviteForNewPatient,
    isVerificationRequired: !isLOAUpdate && needsVerification,
    canRequestLOA: Boolean(insurer?.requestloa),
    canVerifyLOA: Boolean(insurer?.verifyloa),
    hmo__hasRequiredFields: doesHMOHaveAnyRequiredLOAFields(insurer, formData),
    hmo__finalCanReallyRequestLOA: canRequestLOAForDate,
    hmo__enableSubmitNow: canRequestLOAForDate || hasCompleteLOA,
    hmo__showSubmitLater: Boolean(insurer) && !canRequestLOAForDate,
  };
}

type PageItems = (keyof BookingItems | GridBlock | false)[];

const NoContainer: Container = ({ children }) => children;

/** This item has no row or cell around it, so that its error message can cover the items below. */
const consultTypeBlock: GridBlock = { data: 'consultType', renderRow: NoContainer, renderCell: NoContainer };

export function formPagesConfigurator(configuration: FormConfiguration): FormPage[] {
  const { isHMOBooking, isLOAUpdate, hmo__finalCanReallyRequestLOA, hmo__hasRequiredFields } = configuration;
  const needsLOA = isHMOBooking && (isLOAUpdate || hmo__finalCanReallyRequestLOA || hmo__hasRequiredFields);
  const appointmentItems: PageItems = configuration.shouldShowHMOFirst
    ? ['healthCard', consultTypeBlock, 'clinicVisit']
    : [consultTypeBlock, 'healthCard', 'clinicVisit'];

  const schedulePage = createPage(PageIDs.schedule, Language.get('txt391'), [
    configuration.hasOnDemandSession && 'isOnDemand',
    ...(configuration.wantsOnDemandSession === false ? appointmentItems : []),
    !configuration.mustShowProfilePage && 'scpwdid2',
  ]);
  const profilePage = createPage(PageIDs.profile, Language.get('txt392'), [
    '_note__FieldsRequired',
    configuration.showMobileNumberFirst && 'mobilenumber',
    'consultReason',
    'patientProfile',
    'tnc',
  ]);
  const verificationPage = createPage(PageIDs.verification, Language.get('txt393'), ['otp']);
  const healthCardPage = createPage(PageIDs.healthCard, Language.get('txt395'), [
    configuration.canRequestLOA && 'request_Loa',
    'loaDetails',
  ]);
  const resultPage = createPage(PageIDs.result, Language.get('txt394'), ['consultationDetails']);

  return [
    schedulePage,
    ...(configuration.mustShowProfilePage ? [profilePage] : []),
    ...(configuration.isVerificationRequired ? [verificationPage] : []),
    needsLOA ? healthCardPage : resultPage,
  ];
}

const createPage = (id: keyof typeof PageIDs, name: string, items: PageItems): FormPage => ({
  id,
  name,
  order: items.filter((item) => item !== false),
});
