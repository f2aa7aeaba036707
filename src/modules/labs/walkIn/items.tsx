import { Text } from '@/components/text/StyledText';
import { Note } from '@/components/widgets/notes/Note';
import { toObjectEnum } from '@/core/values';
import type { FormLayout } from '@/modules/forms/grid/layout';
import type { DateItem } from '@/modules/forms/items/date';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import type { FormItem, FormItems } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { Language } from '@/texts/Language';

import { BookingDetailsHeading } from '../components/BookingDetailsHeading';
import { sexOptions } from '../constants';
import { createReadOnlyItem } from '../items/helpers';
import { type LabRequestsItem, RenderItem__LabRequestItems } from '../items/LabRequestItems';
import type { LabRequest } from '../labRequests';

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

export const layout: FormLayout = [
  FormFields.notes__walkin,
  FormFields.headings__bookingdetails,
  FormFields.labrequests,
  [FormFields.firstname, FormFields.middlename],
  [FormFields.lastname, '__blank__'],
  [FormFields.birthdate, '__blank__'],
  FormFields.gender,
];

export type WalkInItems = Partial<{
  labrequests: LabRequestsItem;
  firstname: TextItem;
  middlename: TextItem;
  lastname: TextItem;
  birthdate: DateItem;
  gender: SelectionsItem<number>;
}>;

export const getLabRequest = ({ labrequests }: WalkInItems) => labrequests?.value?.[0];

/**
 * Returns the settings for an item that depends on the lab request. If `isNeeded` returns false, the item is hidden and
 * optional.
 */
const showOnlyIf = (isNeeded: (labRequest?: LabRequest) => unknown) => ({
  visible: (_: FormItem, formData: FormItems) => isNeeded(getLabRequest(formData)),
  optional: (_: FormItem, formData: FormItems) => !isNeeded(getLabRequest(formData)),
});

// The token identifies a patient record, which contains the name. Without a token, the form has to ask for the name.
const hasNoToken = (labRequest?: LabRequest) => !labRequest?.token;
const isUpload = (labRequest?: LabRequest) => labRequest?.uploadid && !labRequest.token;
const nameSettings = { type: 'text', autoTrim: true, ...showOnlyIf(hasNoToken) } as const;

type Names = { firstname?: string; middlename?: string; lastname?: string };

export const createItems = (accountHolder: Names, labRequests: LabRequest[]): WalkInItems =>
  dataObjectCreator([
    createReadOnlyItem(FormFields.notes__walkin, WalkInNote),
    createReadOnlyItem(FormFields.headings__bookingdetails, BookingDetailsHeading),
    {
      id: FormFields.labrequests,
      type: 'custom',
      component: RenderItem__LabRequestItems,
      showLabelArea: false,
      value: labRequests,
    },
    { id: FormFields.firstname, ...nameSettings, label: Language.get('txt804'), value: accountHolder.firstname },
    {
      id: FormFields.middlename,
      ...nameSettings,
      label: Language.get('txt870'),
      value: accountHolder.middlename,
      optional: true,
    },
    { id: FormFields.lastname, ...nameSettings, label: Language.get('txt805'), value: accountHolder.lastname },
    {
      id: FormFields.birthdate,
      type: 'date',
      label: 'Birthday',
      placeholder: 'YYYY-MM-DD',
      ...showOnlyIf(isUpload),
    },
    { id: FormFields.gender, type: 'selections', label: 'Sex', ...sexOptions, ...showOnlyIf(isUpload) },
  ]);

const WalkInNote = () => (
  <Note>
    <Text xClass={['Body4', 'textCenter']}>
      Please note that for Branch Walk-ins <Text xClass={['Body4', 'bold']}>we only provide the discount coupon</Text>{' '}
      to be presented, and not the schedule for the actual appointment.
    </Text>
  </Note>
);
