import { RequiredFieldsNote } from '@/components/widgets/RequiredFieldsNote';
import { withTimezoneNote } from '@/core/dates/philippineTime';
import type { FormPage } from '@/modules/forms/host/types';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { DateItem } from '@/modules/forms/items/date';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { TextItem } from '@/modules/forms/items/text';
import type { FormItem, FormItems } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { LabServiceTypes } from '@/modules/orders/constants';
import type { City } from '@/modules/selectors/cities/cities';
import { Language } from '@/texts/Language';

import { BookingDetailsHeading } from '../components/BookingDetailsHeading';
import { displayItem, notSaved } from '../items/helpers';
import type { LabRequestRecord } from '../labRequests';
import { FormFields as F, type ServiceType } from './definition';
import type { Entry } from './entry';
import { RenderItem__CityFieldHomeService } from './items/CityField';
import { HomeScansNote, HomeServiceNote, RenderItem__HPTips } from './items/notes';
import { RenderItem__ServiceType } from './items/ServiceType';
import * as summary from './items/summary';
import { type PatientsItem, RenderItem__PatientDetails } from './patients/PatientDetails';

export const hpServiceTypeStepID = 'hp_serviceType';

const serviceTypePage: FormPage = {
  id: hpServiceTypeStepID,
  name: 'Type of Service',
  analyticsID: 'Type',
  order: [F.servicetype, F.notes__homeservice, F.notes__homeserviceusx, F.tips__walkinhp],
};

const contact = [F.contactperson, F.mobilenumber, F.preferredDate, F.street, F.city, F.buildingname];

const homeServicePages: FormPage[] = [
  { id: 'patients', name: 'Patients', order: [F.note__requiredfields, F.patients] },
  {
    id: 'booking',
    name: 'Booking',
    order: [F.note__requiredfields, F.heading__bookingdetails, [{ data: contact, gap: 10 }]],
  },
  {
    id: 'summary',
    name: 'Summary',
    gaps: { gap: 30 },
    order: [F.breakdown, F.bookingdetails, F.patientdetails, F.orderprocessedby, F.tnc],
  },
];

export const pagesFor = ({ asksForType }: Entry): FormPage[] =>
  asksForType ? [serviceTypePage, ...homeServicePages] : homeServicePages;

const bare = { type: 'custom', validatorMessageOnly: true, ...notSaved } as const;

export type HomeServiceItems = Partial<{
  servicetype: CustomItem<ServiceType>;
  patients: PatientsItem;
  contactperson: TextItem;
  mobilenumber: PhoneNumberItem;
  street: TextItem;
  city: CustomItem<City>;
  buildingname: TextItem;
  preferredDate: DateItem;
  tnc: CustomItem<boolean>;
}>;

const whenChosen = (type: ServiceType) => (_: FormItem, data: FormItems) => data.servicetype?.value === type;

export const itemsFor = ({ servicetype, isScan, tests }: Entry, labRequests?: LabRequestRecord[]): HomeServiceItems =>
  dataObjectCreator([
    { id: F.servicetype, ...bare, component: RenderItem__ServiceType, ...servicetype },
    displayItem(F.notes__homeservice, HomeServiceNote, !isScan && whenChosen(LabServiceTypes.homeService)),
    displayItem(F.notes__homeserviceusx, HomeScansNote, !!isScan && whenChosen(LabServiceTypes.homeService)),
    displayItem(F.tips__walkinhp, RenderItem__HPTips, whenChosen(LabServiceTypes.branch)),
    displayItem(F.heading__bookingdetails, BookingDetailsHeading),
    displayItem(F.note__requiredfields, RequiredFieldsNote),
    {
      id: F.patients,
      ...bare,
      showLabelArea: false,
      component: RenderItem__PatientDetails,
      fieldRules: { tests },
      labRequests,
    },
    {
      id: F.contactperson,
      type: 'text',
      label: Language.get('txt101'),
      placeholder: Language.get('txt105'),
      autoTrim: true,
    },
    {
      id: F.mobilenumber,
      type: 'phoneNumber',
      label: Language.get('txt102'),
      placeholder: Language.get('txt106'),
      singleCode: true,
      code: '63',
      countryCode: 'PH',
    },
    { id: F.street, type: 'text', label: Language.get('txt103'), placeholder: Language.get('txt808') },
    { id: F.city, type: 'custom', label: Language.get('txt620'), component: RenderItem__CityFieldHomeService },
    {
      id: F.buildingname,
      type: 'text',
      label: Language.get('txt104'),
      placeholder: Language.get('txt108'),
      optional: true,
    },
    {
      id: F.preferredDate,
      type: 'date',
      componentDisplay: 'listbox',
      isNative: false,
      showTailText: true,
      label: Language.get('txt178'),
      placeholder: 'Select Date',
      title: 'Pick a Date',
      subtitle: ({ extraInfo }: DateItem) => withTimezoneNote(extraInfo?.timeBlock?.description),
      extraScreenParams: { __modifier: 'HomeService' },
      ...notSaved,
    },
    displayItem(F.breakdown, summary.RenderItem__Breakdown),
    displayItem(F.bookingdetails, summary.RenderItem__BookingDetails),
    displayItem(F.patientdetails, summary.RenderItem__PatientDetails),
    displayItem(F.orderprocessedby, summary.RenderItem__OrderProcessedByHomeService),
    { id: F.tnc, ...bare, component: summary.RenderItem__TermsAndConditions },
  ]);
