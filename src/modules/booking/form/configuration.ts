import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';
import type { Container, GridBlock } from '@/modules/forms/grid/order';
import type { FormPage } from '@/modules/forms/host/types';
import { Language } from '@/texts/Language';

import { getFormMobileNumber, insurerOf, isNewPatient } from '../answers';
import { PageIDs } from '../constants';
import { doesHMOHaveAnyRequiredLOAFields, generateLOAPayload } from '../payloads';
import type { BookingItems, SharedData } from '../types';
import type { Known } from './known';

/** What decides on the form's pages and buttons. It follows every answer. */
export type FormConfiguration = {
  hasOnDemandSession: boolean;
  /** Null while neither "Consult Now" nor "Later" is chosen. */
  wantsOnDemandSession: boolean | null;
  shouldShowHMOFirst: boolean;
  isHMOBooking: boolean;
  isLOAUpdate: boolean;
  /** Whether the form asks for whom: the doctor may know some of the account's patients. Consulting now is for a new one. */
  hasProfiles: boolean;
  showMobileNumberFirst: boolean;
  mustShowProfilePage: boolean;
  isVerificationRequired: boolean;
  canRequestLOA: boolean;
  canVerifyLOA: boolean;
  hmo__hasRequiredFields: boolean;
  /** The insurer takes requests for letters, and the chosen day is near enough for one. */
  hmo__finalCanReallyRequestLOA: boolean;
  hmo__enableSubmitNow: boolean;
  hmo__showSubmitLater: boolean;
};

export function getFormConfiguration(
  data: BookingItems,
  shared: Pick<SharedData, 'onDemandSession' | 'hasKnownPatients' | 'hmoPartnersObject'>,
  { params: { fromSearch, consultationDetails }, inviteData, isForNewPatient, filters, lastCard, account }: Known,
): FormConfiguration {
  const hasOnDemandSession = Boolean(shared.onDemandSession);
  const wantsOnDemandSession = hasOnDemandSession && (data.isOnDemand.value ?? null);
  // Who consults now is never asked about the card that an earlier booking has left here.
  const isHMOBooking = Boolean(data.healthCard.value) && !wantsOnDemandSession;
  const isLOAUpdate = isHMOBooking && Boolean(consultationDetails);
  const hasProfiles = shared.hasKnownPatients && !wantsOnDemandSession;
  const isOtherNumber = isNewPatient(data) && getFormMobileNumber({ hasProfiles }, data) !== account.mobilenumber;

  const insurer = isHMOBooking ? insurerOf(data, shared) : undefined;
  const day = data.clinicVisit.value?.selectedDate;
  const tooLate = getPhilippineToday().add(insurer?.maxappointmentdays ?? 0, 'day');
  const canReallyRequest = Boolean(insurer?.requestloa && day && day < tooLate.format(calendarDateFormat));

  return {
    hasOnDemandSession,
    wantsOnDemandSession,
    shouldShowHMOFirst: Boolean(lastCard || (fromSearch && filters.hmos?.length) || inviteData),
    isHMOBooking,
    isLOAUpdate,
    hasProfiles,
    showMobileNumberFirst: !hasProfiles && !isLOAUpdate,
    mustShowProfilePage: !inviteData || isForNewPatient,
    isVerificationRequired: !isLOAUpdate && (data.patientProfile.value ? isOtherNumber : Boolean(fromSearch)),
    canRequestLOA: Boolean(insurer?.requestloa),
    canVerifyLOA: Boolean(insurer?.verifyloa),
    hmo__hasRequiredFields: doesHMOHaveAnyRequiredLOAFields(insurer, data),
    hmo__finalCanReallyRequestLOA: canReallyRequest,
    hmo__enableSubmitNow: canReallyRequest || Object.values(generateLOAPayload(data)).every(Boolean),
    hmo__showSubmitLater: Boolean(insurer) && !canReallyRequest,
  };
}

type ItemList = (keyof BookingItems | GridBlock | false)[];

const Bare: Container = ({ children }) => children;

/** With no row and cell around it, it can lift its message over the items below. */
const consultType: GridBlock = { data: 'consultType', renderRow: Bare, renderCell: Bare };

export function formPagesConfigurator(is: FormConfiguration): FormPage[] {
  const page = (id: keyof typeof PageIDs, name: string, order: ItemList) => ({
    id,
    name,
    order: order.filter((item) => item !== false),
  });
  const where: ItemList = is.shouldShowHMOFirst
    ? ['healthCard', consultType, 'clinicVisit']
    : [consultType, 'healthCard', 'clinicVisit'];
  const needsLetter =
    is.isHMOBooking && (is.isLOAUpdate || is.hmo__finalCanReallyRequestLOA || is.hmo__hasRequiredFields);

  return [
    page(PageIDs.schedule, Language.get('txt391'), [
      is.hasOnDemandSession && 'isOnDemand',
      ...(is.wantsOnDemandSession === false ? where : []),
      !is.mustShowProfilePage && 'scpwdid2',
    ]),
    is.mustShowProfilePage &&
      page(PageIDs.profile, Language.get('txt392'), [
        '_note__FieldsRequired',
        is.showMobileNumberFirst && 'mobilenumber',
        'consultReason',
        'patientProfile',
        'tnc',
      ]),
    is.isVerificationRequired && page(PageIDs.verification, Language.get('txt393'), ['otp']),
    needsLetter
      ? page(PageIDs.healthCard, Language.get('txt395'), [is.canRequestLOA && 'request_Loa', 'loaDetails'])
      : page(PageIDs.result, Language.get('txt394'), ['consultationDetails']),
  ].filter((one) => one !== false);
}
