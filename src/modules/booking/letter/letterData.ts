import { HMODefaultValues } from '@/modules/appointments/constants';
import { BookAppointmentResults, LOAResponseTypes, LOAVerifyResults } from '@/modules/appointments/resultCodes';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { CloudFilesTypes } from '@/modules/files/kinds';
import type { FormLayout } from '@/modules/forms/grid/order';
import { type TextItem, validateText } from '@/modules/forms/items/text';
import type { ItemProps } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { Language } from '@/texts/Language';

import { ruleTypeOf, subFormOf } from '../answers';
import { HealthCardOptions, type LOASectionFieldsKeys } from '../constants';
import { isUploaded } from '../patient/discountID';
import type { LOAResponseParams } from '../routeNames';
import type { BookingItems, LetterItems, LOAOption, SharedData, SubFormsItem } from '../types';

const { noLOA, hasLOA, processInPerson } = HealthCardOptions;
const MAX_LENGTH = 100;

type Field = (typeof LOASectionFieldsKeys)[number];

/** What the letter's own form has to know of the booking. */
export type LetterShared = {
  choice: LOAOption | null;
  /** The insurer's, for this kind of consultation. */
  rules?: Record<string, { required?: boolean; label?: string }>;
  isUpdate: boolean;
};

export const combinationOf = (data: BookingItems, { formConfiguration }: SharedData) =>
  [data.healthCard.value, ruleTypeOf(data), formConfiguration.hmo__finalCanReallyRequestLOA].join('_');

/** How the patient comes by the letter. A choice that was made for another card, type or day is none. */
export function letterChoiceOf(data: BookingItems, shared: SharedData): LOAOption | null {
  const { value, currID } = data.request_Loa;
  const holds = shared.formConfiguration.hmo__finalCanReallyRequestLOA && currID === combinationOf(data, shared);
  return holds ? (value ?? null) : null;
}

const completeDetails: Field[][] = [['memberid', 'loacode'], ['companyname'], ['loafileid']];

export function getFormOrder({ choice, rules }: LetterShared): FormLayout[] {
  if (choice === noLOA) return ['memberid', 'companyname'];
  if (choice !== processInPerson) return completeDetails;
  return completeDetails.map((row) => row.filter((field) => rules?.[field]?.required)).filter((row) => row.length);
}

function isRequired(field: Field, { choice, rules, isUpdate }: LetterShared) {
  const makesTheLetter = isUpdate || choice === hasLOA || (choice === noLOA && field === 'memberid');
  return (field !== 'companyname' && makesTheLetter) || rules?.[field]?.required;
}

const optional = (field: Field) => (_: unknown, __: unknown, shared: LetterShared) => !isRequired(field, shared);

function textItem<ID extends Field>(field: ID, usualLabel: string, value?: string): TextItem & { id: ID } {
  const label = ({ sharedData }: ItemProps) => (sharedData as LetterShared).rules?.[field]?.label || usualLabel;
  // The back end writes "na" where it has nothing.
  return {
    id: field,
    type: 'text',
    label,
    placeholder: label,
    optional: optional(field),
    value: value === 'na' ? '' : value,
  };
}

const numberValidator: TextItem['validator'] = (item, ...rest) =>
  String(item.value ?? '').length > MAX_LENGTH
    ? { valid: false, validatorErrorMessage: `Maximum character length is ${MAX_LENGTH}` }
    : { ...validateText({ value: item.value }, ...rest), validatorErrorMessage: '' };

function fileOf(url?: string) {
  const fileid = url?.split('?')[0]?.split('/').pop();
  return fileid && fileid !== 'na' ? [{ fileid, uploadid: fileid, url }] : [];
}

/** The letter's form, with what a request knows of it already. Two fixed values have the back end ask for one. */
export function createLOAData(
  request: AppointmentRecord & { companyname?: string } = {},
  asksForOne = false,
): LetterItems {
  const { loacode, loafileid } = HMODefaultValues.request;
  return dataObjectCreator([
    { ...textItem('memberid', 'Health Card No.', request.memberid), validator: numberValidator },
    { ...textItem('loacode', 'LOA No.', asksForOne ? loacode : request.loacode), validator: numberValidator },
    textItem('companyname', 'Company Name', request.companyname),
    {
      id: 'loafileid',
      type: 'filesV3',
      showLabelArea: false,
      placeholder: 'Upload LOA file',
      optional: optional('loafileid'),
      value: asksForOne ? [{ fileid: loafileid }] : fileOf(request.loafileurl),
      mediaChooserParams: {
        title: 'Upload LOA',
        cloudFileType: CloudFilesTypes.eloa,
        excludedOptions: ['CLOUD'],
        resHandler: isUploaded,
      },
    },
  ]);
}

/** However the letter comes, a card has one number and one company: the last that were given in any of its letters. */
export function withCard(letter: LetterItems, ofCard: LetterItems[], order: FormLayout[]): LetterItems {
  const shown = (['memberid', 'companyname'] as const).filter((field) => order.flat().includes(field));
  const given = shown.map((field) => [field, (ofCard.findLast((one) => one[field]?.value) ?? letter)[field]]);
  return { ...letter, ...Object.fromEntries(given) };
}

const marks: Record<LOAResponseParams['type'], Record<number, [Field, string]>> = {
  [LOAResponseTypes.loarequest]: { [BookAppointmentResults.HMO__INVALID_MEMID]: ['memberid', Language.get('txt1117')] },
  [LOAResponseTypes.loaverification]: {
    [LOAVerifyResults.INVALID_DOCTOR]: ['loacode', Language.get('txt1116')],
    [LOAVerifyResults.INVALID_MEMID]: ['loacode', Language.get('txt1116')],
    [LOAVerifyResults.NO_RECORD]: ['loacode', Language.get('txt1115')],
  },
};

/** Marks the field that the insurer has refused, until it is next checked. */
export function withRefusalMarked(
  item: SubFormsItem<LetterItems>,
  { type, response }: Pick<LOAResponseParams, 'type' | 'response'>,
): SubFormsItem<LetterItems> {
  const [field, message] = marks[type][response] ?? [];
  const letter = subFormOf(item);
  const refused = field && letter[field];
  if (!refused || !item.value) return item;
  const marked = { ...refused, valid: false, validatorErrorMessage: refused.value ? message : '' };
  return { ...item, formDataByID: { ...item.formDataByID, [item.value]: { ...letter, [field]: marked } } };
}
