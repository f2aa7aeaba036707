import { Row__Divider } from '@/components/widgets/dividers/Divider';
import { isSeniorCitizen } from '@/core/dates/age';
import { toObjectEnum } from '@/core/values';
import type { FormLayout } from '@/modules/forms/grid/order';
import type { CheckboxesListItem } from '@/modules/forms/items/checkboxes';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { DateItem } from '@/modules/forms/items/date';
import type { FilesItem } from '@/modules/forms/items/filesV3';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import type { ItemProps } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';

import { sexes } from '../../constants';
import { idPicker, idWords } from '../../discountID';
import { displayItem } from '../../items/helpers';
import { type LabRequestsItem, RenderItem__LabRequestItems } from '../../items/LabRequestItems';
import type { LabRequestRecord } from '../../labRequests';
import type { TestRule } from '../definition';
import { RenderItem__HomeServiceTests } from './HomeServiceTests';

export type PatientItems = Partial<{
  testid: CustomItem<readonly string[]>;
  labrequests: LabRequestsItem;
  firstname: TextItem;
  lastname: TextItem;
  birthdate: DateItem;
  gender: SelectionsItem<number>;
  isPWD: CheckboxesListItem;
  id: FilesItem;
}>;

/** `id` also names the patient's own form. */
export type PatientEntry = { id: string; data: PatientItems };

const Fields = toObjectEnum([
  'testid',
  'divider__or',
  'labrequests',
  'firstname',
  'lastname',
  'birthdate',
  'gender',
  'isPWD',
  'id',
]);

const isFilled = (data: PatientItems, id: 'testid' | 'labrequests' | 'isPWD') => Boolean(data[id]?.value?.length);
const isSenior = (data: PatientItems) => isSeniorCitizen(data.birthdate?.value);
const wordsFor = ({ formData }: ItemProps) => idWords(isFilled(formData, Fields.isPWD));

export const claimsDiscount = (data: PatientItems): boolean => isSenior(data) || isFilled(data, Fields.isPWD);

/** The items of a new patient. */
export const defaultData = (testid: readonly string[] = [], labRequests: LabRequestRecord[] = []): PatientItems =>
  dataObjectCreator([
    {
      id: Fields.testid,
      type: 'custom',
      component: RenderItem__HomeServiceTests,
      showLabelArea: false,
      value: testid,
      optional: (_, data) => isFilled(data, Fields.labrequests),
    },
    displayItem(Fields.divider__or, Row__Divider),
    {
      id: Fields.labrequests,
      type: 'custom',
      component: RenderItem__LabRequestItems,
      showLabelArea: false,
      multiple: true,
      value: labRequests,
      optional: (_, data) => isFilled(data, Fields.testid),
    },
    { id: Fields.firstname, type: 'text', label: 'First Name', value: '' },
    { id: Fields.lastname, type: 'text', label: 'Last Name', value: '' },
    { id: Fields.birthdate, type: 'date', label: 'Date of Birth', placeholder: 'YYYY-MM-DD' },
    { id: Fields.gender, type: 'selections', label: 'Sex', ...sexes },
    {
      id: Fields.isPWD,
      type: 'checkboxes',
      options: [{ id: 'isPWD', value: 'I am a PWD' }],
      showLabelArea: false,
      optional: true,
      visible: (_, data) => !isSenior(data),
    },
    {
      id: Fields.id,
      type: 'filesV3',
      ...idPicker,
      label: (props) => wordsFor(props).label,
      placeholder: (props) => wordsFor(props).placeholder,
      titleOnItem: (props) => wordsFor(props).titleOnItem,
      optional: true,
      visible: (_, data) => claimsDiscount(data),
    },
  ]);

const person: FormLayout[] = [
  [Fields.firstname, Fields.lastname].map((data) => ({ data, cellStyle: { flex: 1, marginTop: 10 } })),
  [Fields.birthdate, '__blank__'],
  Fields.gender,
  Fields.isPWD,
  Fields.id,
];

const orderTypes = {
  both: [Fields.testid, Fields.divider__or, Fields.labrequests, ...person],
  testIdOnly: [Fields.testid, ...person],
  labRequestOnly: [Fields.labrequests, ...person],
};

export function getFormOrder({ specificTest = true, labRequest = true }: TestRule = {}): FormLayout {
  if (specificTest && labRequest) return orderTypes.both;
  return specificTest ? orderTypes.testIdOnly : orderTypes.labRequestOnly;
}
