import { useNavigation } from '@react-navigation/native';
import Reason from '@tabler/icons/outline/stethoscope.svg';
import Person from '@tabler/icons/outline/user-circle.svg';

import { Text } from '@/components/text/StyledText';
import { RequiredFieldsNote } from '@/components/widgets/RequiredFieldsNote';
import { CONSENT_LINKS } from '@/modules/accounts/constants';
import { InviteFeeType } from '@/modules/appointments/constants';
import type { FormItems, ItemComponent, ItemProps } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

import { clinicOf, isOnline, subFormOf } from '../answers';
import { MAX_REASON_LENGTH } from '../constants';
import { RenderItem__LOADetails } from '../letter/RenderItem__LOADetails';
import { RenderItem__RequestLOA } from '../letter/RenderItem__RequestLOA';
import { discountIDItem, hasDiscountFee } from '../patient/discountID';
import { headingIcon, mobileNumberItem } from '../patient/patientData';
import { RenderItem__OTP } from '../patient/RenderItem__OTP';
import { RenderItem__PatientProfileSelection } from '../patient/RenderItem__PatientProfileSelection';
import { RenderItem__ClinicVisit } from '../schedule/RenderItem__ClinicVisit';
import { RenderItem__ConsultationType } from '../schedule/RenderItem__ConsultationType';
import { RenderItem__HMOItem } from '../schedule/RenderItem__HMOItem';
import type { BookingItems, SharedData } from '../types';
import { RenderItem__ConsultationDetails } from './RenderItem__ConsultationDetails';

const custom = (id: keyof BookingItems, component: ItemComponent) =>
  ({ id, type: 'custom', component, validatorMessageOnly: true }) as const;

const when =
  (rule: (data: BookingItems, shared: SharedData) => unknown) =>
  (_: unknown, data: FormItems, { sharedData }: { sharedData?: SharedData }) =>
    sharedData && rule(data as BookingItems, sharedData);

const isCardSettled = ({ healthCard }: BookingItems, { formConfiguration }: SharedData) =>
  !formConfiguration.shouldShowHMOFirst || healthCard.valid;

const patientOf = (data: FormItems) => subFormOf((data as BookingItems).patientProfile);

function Terms() {
  const navigation = useNavigation();
  const open = (title: string, url: string) => () => navigation.navigate('Flow__Viewers/Webview', { title, url });
  const functions = {
    $1: open('Terms of Use', CONSENT_LINKS.VX__Terms),
    $2: open('Privacy', CONSENT_LINKS.VX__Privacy),
  };
  return <Text xClass="textCenter">{Language.get('txt028', { functions })}</Text>;
}

/** The form's items before anything is filled in. */
export const emptyItems = (): BookingItems => ({
  isOnDemand: {
    id: 'isOnDemand',
    type: 'selections',
    useHeadingsLabel: true,
    title: 'Consult Now is available!',
    subtitle: 'Would you like to book a consultation now, or consult at a later date?',
    options: ['Consult Now', 'Later'],
    values: [true, false],
    value: true,
  },
  consultType: { ...custom('consultType', RenderItem__ConsultationType), visible: when(isCardSettled) },
  healthCard: custom('healthCard', RenderItem__HMOItem),
  clinicVisit: {
    ...custom('clinicVisit', RenderItem__ClinicVisit),
    visible: when(({ consultType, healthCard }) => consultType.value && healthCard.value != null),
  },
  _note__FieldsRequired: { ...custom('_note__FieldsRequired', RequiredFieldsNote), optional: true },
  mobilenumber: mobileNumberItem,
  consultReason: {
    id: 'consultReason',
    type: 'text',
    useHeadingsLabel: true,
    title: Language.get('txt437'),
    subtitle: Language.get('txt438'),
    headingsIcon: headingIcon(Reason),
    fieldProps: { multiline: true, autoComplete: 'off', autoCorrect: false, maxLength: MAX_REASON_LENGTH },
    value: '',
  },
  patientProfile: {
    ...custom('patientProfile', RenderItem__PatientProfileSelection),
    useHeadingsLabel: true,
    disableHeaderErrorMessage: true,
    title: Language.get('txt529'),
    subtitle: ({ sharedData }: ItemProps) =>
      Language.get(sharedData.formConfiguration.hasProfiles ? 'txt527' : 'txt425'),
    headingsIcon: headingIcon(Person),
    formDataByID: {},
    validatedForms: {},
  },
  tnc: { ...custom('tnc', Terms), optional: true, visible: when(({ patientProfile }) => patientProfile.value) },
  otp: custom('otp', RenderItem__OTP),
  request_Loa: custom('request_Loa', RenderItem__RequestLOA),
  loaDetails: {
    ...custom('loaDetails', RenderItem__LOADetails),
    showLabelArea: false,
    formDataByID: {},
    validatedForms: {},
  },
  consultationDetails: {
    ...custom('consultationDetails', RenderItem__ConsultationDetails),
    useHeadingsLabel: true,
    disableHeaderErrorMessage: true,
    title: Language.get('txt520'),
    optional: true,
  },
  // An invited patient whom the doctor knows has no profile page to attach it on.
  scpwdid2: {
    ...discountIDItem('scpwdid2', patientOf),
    visible: when(
      (data, shared) =>
        isCardSettled(data, shared) &&
        shared.inviteData?.invitefeetype === InviteFeeType.Clinic &&
        hasDiscountFee(clinicOf(data, shared), isOnline(data), patientOf(data)),
    ),
  },
});
