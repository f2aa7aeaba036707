import { HMODefaultValues } from '@/modules/appointments/constants';
import { BookAppointmentResults, LOAResponseTypes, LOAVerifyResults } from '@/modules/appointments/resultCodes';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { CloudFilesTypes } from '@/modules/files/kinds';
import type { FormLayout } from '@/modules/forms/grid/layout';
import { type TextItem, validateText } from '@/modules/forms/items/text';
import type { ItemProps } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { Language } from '@/texts/Language';

import { HealthCardOptions, type LOASectionFieldsKeys } from '../constants';
import { getOpenSubFormItems, getScheduleType } from '../formData';
import { isUploaded } from '../patient/discountID';
import type { InsurerResponseParams } from '../routeNames';
import type { BookingItems, LOAItems, LOAOption, SharedData, SubFormsItem } from '../types';

const { noLOA, hasLOA, processInPerson } = HealthCardOptions;
const MAX_LENGTH = 100;
/** The back end uses this value for empty fields. */
const EMPTY_VALUE = 'na';

type LOAField = (typeof LOASectionFieldsKeys)[number];

/** The data that the form shares with all fields of the letter of authorisation (LOA). */
export type LOASharedData = {
  selectedOption: LOAOption | null;
  rules?: Record<string, { required?: boolean; label?: string }>;
  isLOAUpdate: boolean;
};

/**
 * Returns the booking details that determine how the patient can get the letter of authorisation (LOA), as one text. If
 * this text changes, the patient has to choose again how to get the LOA.
 */
export const joinDetailsAffectingLOA = (formData: BookingItems, { formConfiguration }: SharedData) =>
  [formData.healthCard.value, getScheduleType(formData), formConfiguration.hmo__finalCanReallyRequestLOA].join('_');

/**
 * Returns how the patient gets the letter of authorisation (LOA). Null if the patient hasn't chosen yet, or has changed
 * the booking since then.
 */
export function getSelectedLOAOption(formData: BookingItems, sharedData: SharedData): LOAOption | null {
  const { value, currID } = formData.request_Loa;
  const canRequestLOA = sharedData.formConfiguration.hmo__finalCanReallyRequestLOA;
  const isStillValid = canRequestLOA && currID === joinDetailsAffectingLOA(formData, sharedData);
  return isStillValid ? (value ?? null) : null;
}

const allFieldRows: LOAField[][] = [['memberid', 'loacode'], ['companyname'], ['loafileid']];

/** Returns the fields of the letter of authorisation (LOA) that the form shows, in rows. */
export function getFormOrder({ selectedOption, rules }: LOASharedData): FormLayout[] {
  if (selectedOption === noLOA) return ['memberid', 'companyname'];
  if (selectedOption !== processInPerson) return allFieldRows;
  const requiredFieldRows = allFieldRows.map((row) => row.filter((field) => rules?.[field]?.required));
  return requiredFieldRows.filter((row) => row.length > 0);
}

function isRequired(field: LOAField, { selectedOption, rules, isLOAUpdate }: LOASharedData) {
  const isRequiredByInsurer = rules?.[field]?.required;
  if (field === 'companyname') return isRequiredByInsurer;
  const isRequiredForOption = selectedOption === hasLOA || (selectedOption === noLOA && field === 'memberid');
  return isLOAUpdate || isRequiredForOption || isRequiredByInsurer;
}

const createOptionalCheck = (field: LOAField) => (_item: unknown, _formData: unknown, sharedData: LOASharedData) =>
  !isRequired(field, sharedData);

function createTextItem<ID extends LOAField>(
  field: ID,
  { defaultLabel, value }: { defaultLabel: string; value?: string },
): TextItem & { id: ID } {
  const getLabel = ({ sharedData }: ItemProps) => (sharedData as LOASharedData).rules?.[field]?.label || defaultLabel;
  return {
    id: field,
    type: 'text',
    label: getLabel,
    placeholder: getLabel,
    optional: createOptionalCheck(field),
    value: value === EMPTY_VALUE ? '' : value,
  };
}

const validateNumber: TextItem['validator'] = (item, ...otherArguments) => {
  const isTooLong = String(item.value ?? '').length > MAX_LENGTH;
  if (isTooLong) return { valid: false, validatorErrorMessage: `Maximum character length is ${MAX_LENGTH}` };
  return { ...validateText({ value: item.value }, ...otherArguments), validatorErrorMessage: '' };
};

function createFileValue(url?: string) {
  const fileID = url?.split('?')[0]?.split('/').pop();
  return fileID && fileID !== EMPTY_VALUE ? [{ fileid: fileID, uploadid: fileID, url }] : [];
}

type LOADataOptions = {
  /**
   * Whether to fill in fixed values. They tell the back end to request the letter of authorisation (LOA) from the
   * insurer.
   */
  shouldRequestLOA?: boolean;
};

/**
 * Creates the fields of the letter of authorisation (LOA), with the values of an existing booking request if there is
 * one.
 */
export function createLOAData(
  request: AppointmentRecord & { companyname?: string } = {},
  { shouldRequestLOA = false }: LOADataOptions = {},
): LOAItems {
  const requestValues = HMODefaultValues.request;
  const loaNumber = shouldRequestLOA ? requestValues.loacode : request.loacode;
  return dataObjectCreator([
    {
      ...createTextItem('memberid', { defaultLabel: 'Health Card No.', value: request.memberid }),
      validator: validateNumber,
    },
    { ...createTextItem('loacode', { defaultLabel: 'LOA No.', value: loaNumber }), validator: validateNumber },
    createTextItem('companyname', { defaultLabel: 'Company Name', value: request.companyname }),
    {
      id: 'loafileid',
      type: 'filesV3',
      showLabelArea: false,
      placeholder: 'Upload LOA file',
      optional: createOptionalCheck('loafileid'),
      value: shouldRequestLOA ? [{ fileid: requestValues.loafileid }] : createFileValue(request.loafileurl),
      mediaChooserParams: {
        title: 'Upload LOA',
        cloudFileType: CloudFilesTypes.eloa,
        excludedOptions: ['CLOUD'],
        resHandler: isUploaded,
      },
    },
  ]);
}

type CardDetailsSource = {
  /** The sub-form that was opened last is at the end. */
  subFormsOfCard: LOAItems[];
  order: FormLayout[];
};

/**
 * Prefills the card number and the company, so that the patient doesn't have to enter them again after choosing another
 * way to get the letter of authorisation (LOA).
 */
export function copyCardDetails(
  loaItems: LOAItems,
  { subFormsOfCard, order: fieldOrder }: CardDetailsSource,
): LOAItems {
  const visibleFields = fieldOrder.flat();
  const cardFields = (['memberid', 'companyname'] as const).filter((field) => visibleFields.includes(field));
  const copiedEntries = cardFields.map((field) => {
    const lastFilledSubForm = subFormsOfCard.findLast((subForm) => subForm[field]?.value);
    return [field, (lastFilledSubForm ?? loaItems)[field]];
  });
  return { ...loaItems, ...Object.fromEntries(copiedEntries) };
}

type RejectedField = { field: LOAField; message: string };

const { INVALID_DOCTOR, INVALID_MEMID, NO_RECORD } = LOAVerifyResults;

/** After a rejection by the insurer, `field` shows the error `message`. The keys are the response's type and code. */
const rejectedFields: Record<InsurerResponseParams['type'], Record<number, RejectedField>> = {
  [LOAResponseTypes.loarequest]: {
    [BookAppointmentResults.HMO__INVALID_MEMID]: { field: 'memberid', message: Language.get('txt1117') },
  },
  [LOAResponseTypes.loaverification]: {
    [INVALID_DOCTOR]: { field: 'loacode', message: Language.get('txt1116') },
    [INVALID_MEMID]: { field: 'loacode', message: Language.get('txt1116') },
    [NO_RECORD]: { field: 'loacode', message: Language.get('txt1115') },
  },
};

export function markRejectedField(
  loaDetails: SubFormsItem<LOAItems>,
  { type, response }: Pick<InsurerResponseParams, 'type' | 'response'>,
): SubFormsItem<LOAItems> {
  const { value: openKey, formDataByID } = loaDetails;
  const rejectedField = rejectedFields[type][response];
  if (!rejectedField || !openKey) return loaDetails;
  const { field, message } = rejectedField;
  const loaItems = getOpenSubFormItems(loaDetails);
  const item = loaItems[field];
  if (!item) return loaDetails;
  // If the field is empty, the form's own message says that the field is required.
  const errorMessage = item.value ? message : '';
  const markedItem = { ...item, valid: false, validatorErrorMessage: errorMessage };
  return { ...loaDetails, formDataByID: { ...formDataByID, [openKey]: { ...loaItems, [field]: markedItem } } };
}
