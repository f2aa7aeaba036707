import { Text } from '@/components/text/StyledText';
import { Note } from '@/components/widgets/notes/Note';
import { toObjectEnum } from '@/core/values';
import type { FormLayout } from '@/modules/forms/grid/order';
import type { DateItem } from '@/modules/forms/items/date';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import type { FormItem, FormItems } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { Language } from '@/texts/Language';

import { BookingDetailsHeading } from '../components/BookingDetailsHeading';
import { sexes } from '../constants';
import { displayItem } from '../items/helpers';
import { type LabRequestsItem, RenderItem__LabRequestItems } from '../items/LabRequestItems';
import type { LabRequestRecord } from '../labRequests';

export const FormFields = toObjectEnum([
  'notes__walkin',
  'headings__bookingdetails',
  'labrequests',
  'firstname',
  'middlename',
  'lastname',
  'birthdate',
  'gender',
]);

const F = FormFields;

export const order: FormLayout = [
  F.notes__walkin,
  F.headings__bookingdetails,
  F.labrequests,
  [F.firstname, F.middlename],
  [F.lastname, '__blank__'],
  [F.birthdate, '__blank__'],
  F.gender,
];

export type WalkInItems = Partial<{
  labrequests: LabRequestsItem;
  firstname: TextItem;
  middlename: TextItem;
  lastname: TextItem;
  birthdate: DateItem;
  gender: SelectionsItem<number>;
}>;

export const requestIn = ({ labrequests }: WalkInItems) => labrequests?.value?.[0];

/** Shown and required together. */
const askedWhen = (holds: (request?: LabRequestRecord) => unknown) => ({
  visible: (_: FormItem, data: FormItems) => holds(requestIn(data)),
  optional: (_: FormItem, data: FormItems) => !holds(requestIn(data)),
});

// A doctor's request tells by itself whom it is for.
const name = { type: 'text', autoTrim: true, ...askedWhen((request) => !request?.token) } as const;
const forUpload = askedWhen((request) => request?.uploadid && !request.token);

type Names = { firstname?: string; middlename?: string; lastname?: string };

export const itemsFor = (holder: Names, requests: LabRequestRecord[]): WalkInItems =>
  dataObjectCreator([
    displayItem(F.notes__walkin, WalkInNote),
    displayItem(F.headings__bookingdetails, BookingDetailsHeading),
    {
      id: F.labrequests,
      type: 'custom',
      component: RenderItem__LabRequestItems,
      showLabelArea: false,
      value: requests,
    },
    { id: F.firstname, ...name, label: Language.get('txt804'), value: holder.firstname },
    { id: F.middlename, ...name, label: Language.get('txt870'), value: holder.middlename, optional: true },
    { id: F.lastname, ...name, label: Language.get('txt805'), value: holder.lastname },
    { id: F.birthdate, type: 'date', label: 'Birthday', placeholder: 'YYYY-MM-DD', ...forUpload },
    { id: F.gender, type: 'selections', label: 'Sex', ...sexes, ...forUpload },
  ]);

const WalkInNote = () => (
  <Note>
    <Text xClass={['Body4', 'textCenter']}>
      Please note that for Branch Walk-ins <Text xClass={['Body4', 'bold']}>we only provide the discount coupon</Text>{' '}
      to be presented, and not the schedule for the actual appointment.
    </Text>
  </Note>
);
