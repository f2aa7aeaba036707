import { Row__Divider } from '@/components/widgets/dividers/Divider';
import { isSeniorCitizen } from '@/core/dates/age';
import { toObjectEnum } from '@/core/values';
import type { FormLayout } from '@/modules/forms/grid/layout';
import type { CheckboxesListItem } from '@/modules/forms/items/checkboxes';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { DateItem } from '@/modules/forms/items/date';
import type { FilesItem } from '@/modules/forms/items/filesV3';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import type { ItemProps } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';

import { sexOptions } from '../../constants';
import { discountIDSelector, getDiscountIDTexts } from '../../discountID';
import { createReadOnlyItem } from '../../items/helpers';
import { type LabRequestsItem, RenderItem__LabRequestItems } from '../../items/LabRequestItems';
import type { LabRequest } from '../../labRequests';
import type { TestRule } from '../constants';
import { RenderItem__HomeServiceTests } from './HomeServiceTests';

/** The form items of one patient. A PWD is a person with disability. */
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

/** `id` is also the name of the patient's form, which is nested in the booking form. */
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

const hasTests = ({ testid }: PatientItems) => Boolean(testid?.value?.length);
const hasLabRequests = ({ labrequests }: PatientItems) => Boolean(labrequests?.value?.length);
const isPWDPatient = ({ isPWD }: PatientItems) => Boolean(isPWD?.value?.length);
const isSeniorPatient = ({ birthdate }: PatientItems) => isSeniorCitizen(birthdate?.value);
const getIDTexts = ({ formData }: ItemProps) => getDiscountIDTexts({ isPWD: isPWDPatient(formData) });

export const canGetDiscount = (items: PatientItems): boolean => isSeniorPatient(items) || isPWDPatient(items);

/** Creates the form items of a new patient. */
export const defaultData = (testIDs: readonly string[] = [], labRequests: LabRequest[] = []): PatientItems =>
  dataObjectCreator([
    {
      id: Fields.testid,
      type: 'custom',
      component: RenderItem__HomeServiceTests,
      showLabelArea: false,
      value: testIDs,
      optional: (_, items) => hasLabRequests(items),
    },
    createReadOnlyItem(Fields.divider__or, Row__Divider),
    {
      id: Fields.labrequests,
      type: 'custom',
      component: RenderItem__LabRequestItems,
      showLabelArea: false,
      multiple: true,
      value: labRequests,
      optional: (_, items) => hasTests(items),
    },
    { id: Fields.firstname, type: 'text', label: 'First Name', value: '' },
    { id: Fields.lastname, type: 'text', label: 'Last Name', value: '' },
    { id: Fields.birthdate, type: 'date', label: 'Date of Birth', placeholder: 'YYYY-MM-DD' },
    { id: Fields.gender, type: 'selections', label: 'Sex', ...sexOptions },
    {
      id: Fields.isPWD,
      type: 'checkboxes',
      options: [{ id: 'isPWD', value: 'I am a PWD' }],
      showLabelArea: false,
      optional: true,
      visible: (_, items) => !isSeniorPatient(items),
    },
    {
      id: Fields.id,
      type: 'filesV3',
      ...discountIDSelector,
      label: (props) => getIDTexts(props).label,
      placeholder: (props) => getIDTexts(props).placeholder,
      titleOnItem: (props) => getIDTexts(props).titleOnItem,
      optional: true,
      visible: (_, items) => canGetDiscount(items),
    },
  ]);

const nameRow: FormLayout = [Fields.firstname, Fields.lastname].map((field) => ({
  data: field,
  cellStyle: { flex: 1, marginTop: 10 },
}));
const personalFields: FormLayout[] = [nameRow, [Fields.birthdate, '__blank__'], Fields.gender, Fields.isPWD, Fields.id];

const layouts = {
  both: [Fields.testid, Fields.divider__or, Fields.labrequests, ...personalFields],
  testIdOnly: [Fields.testid, ...personalFields],
  labRequestOnly: [Fields.labrequests, ...personalFields],
};

/** Returns the layout of the form items of one patient. */
export function getFormOrder(testRule: TestRule = {}): FormLayout {
  const { specificTest: canSelectTests = true, labRequest: canAddLabRequests = true } = testRule;
  if (canSelectTests && canAddLabRequests) return layouts.both;
  return canSelectTests ? layouts.testIdOnly : layouts.labRequestOnly;
}
