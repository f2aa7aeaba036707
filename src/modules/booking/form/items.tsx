import { useNavigation } from '@react-navigation/native';
import Reason from '@tabler/icons/outline/stethoscope.svg';
import Person from '@tabler/icons/outline/user-circle.svg';

import { Text } from '@/components/text/StyledText';
import { RequiredFieldsNote } from '@/components/widgets/RequiredFieldsNote';
import { CONSENT_LINKS } from '@/modules/accounts/constants';
import { InviteFeeType } from '@/modules/appointments/constants';
import type { FormItems, ItemComponent, ItemProps } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

import { MAX_REASON_LENGTH } from '../constants';
import { getSelectedClinic, getSelectedPatientItems, isOnline } from '../formData';
import { RenderItem__LOADetails } from '../loa/RenderItem__LOADetails';
import { RenderItem__RequestLOA } from '../loa/RenderItem__RequestLOA';
import { createDiscountIDItem, hasDiscountFee } from '../patient/discountID';
import { createHeadingIcon, mobileNumberItem } from '../patient/patientData';
import { RenderItem__OTP } from '../patient/RenderItem__OTP';
import { RenderItem__PatientProfileSelection } from '../patient/RenderItem__PatientProfileSelection';
import { RenderItem__ClinicVisit } from '../schedule/RenderItem__ClinicVisit';
import { RenderItem__ConsultationType } from '../schedule/RenderItem__ConsultationType';
import { RenderItem__HMOItem } from '../schedule/RenderItem__HMOItem';
import type { BookingItems, SharedData } from '../types';
import { RenderItem__ConsultationDetails } from './RenderItem__ConsultationDetails';

const createCustomItem = (id: keyof BookingItems, component: ItemComponent) =>
  ({ id, type: 'custom', component, validatorMessageOnly: true }) as const;

type Condition = (formData: BookingItems, sharedData: SharedData) => unknown;

/** Creates the `visible` function of an item. The item is visible if `condition` returns a truthy value. */
function showIf(condition: Condition) {
  const isVisible = (_item: unknown, formData: FormItems, { sharedData }: { sharedData?: SharedData }) =>
    sharedData ? condition(formData as BookingItems, sharedData) : false;
  return isVisible;
}

/** If the form asks for the health card first, the next items only appear after a valid choice. */
const canContinueAfterHealthCard = ({ healthCard }: BookingItems, { formConfiguration }: SharedData) =>
  !formConfiguration.shouldShowHMOFirst || healthCard.valid;

function Terms() {
  const navigation = useNavigation();
  const openPage = (title: string, url: string) => navigation.navigate('Flow__Viewers/Webview', { title, url });
  // The text contains two links, "$1" and "$2".
  const linkHandlers = {
    $1: () => openPage('Terms of Use', CONSENT_LINKS.VX__Terms),
    $2: () => openPage('Privacy', CONSENT_LINKS.VX__Privacy),
  };
  return <Text xClass="textCenter">{Language.get('txt028', { functions: linkHandlers })}</Text>;
}

export const createEmptyItems = (): BookingItems => ({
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
  consultType: {
    ...createCustomItem('consultType', RenderItem__ConsultationType),
    visible: showIf(canContinueAfterHealthCard),
  },
  healthCard: createCustomItem('healthCard', RenderItem__HMOItem),
  clinicVisit: {
    ...createCustomItem('clinicVisit', RenderItem__ClinicVisit),
    visible: showIf(({ consultType, healthCard }) => consultType.value && healthCard.value != null),
  },
  _note__FieldsRequired: { ...createCustomItem('_note__FieldsRequired', RequiredFieldsNote), optional: true },
  mobilenumber: mobileNumberItem,
  consultReason: {
    id: 'consultReason',
    type: 'text',
    useHeadingsLabel: true,
    title: Language.get('txt437'),
    subtitle: Language.get('txt438'),
    headingsIcon: createHeadingIcon(Reason),
    fieldProps: { multiline: true, autoComplete: 'off', autoCorrect: false, maxLength: MAX_REASON_LENGTH },
    value: '',
  },
  patientProfile: {
    ...createCustomItem('patientProfile', RenderItem__PatientProfileSelection),
    useHeadingsLabel: true,
    disableHeaderErrorMessage: true,
    title: Language.get('txt529'),
    subtitle: ({ sharedData }: ItemProps) =>
      Language.get(sharedData.formConfiguration.hasProfiles ? 'txt527' : 'txt425'),
    headingsIcon: createHeadingIcon(Person),
    formDataByID: {},
    validatedForms: {},
  },
  tnc: {
    ...createCustomItem('tnc', Terms),
    optional: true,
    visible: showIf(({ patientProfile }) => patientProfile.value),
  },
  otp: createCustomItem('otp', RenderItem__OTP),
  request_Loa: createCustomItem('request_Loa', RenderItem__RequestLOA),
  loaDetails: {
    ...createCustomItem('loaDetails', RenderItem__LOADetails),
    showLabelArea: false,
    formDataByID: {},
    validatedForms: {},
  },
  consultationDetails: {
    ...createCustomItem('consultationDetails', RenderItem__ConsultationDetails),
    useHeadingsLabel: true,
    disableHeaderErrorMessage: true,
    title: Language.get('txt520'),
    optional: true,
  },
  // A photo of the ID card that gives the patient a discount. Only a form without a profile page has this item.
  scpwdid2: {
    ...createDiscountIDItem('scpwdid2', (formData) => getSelectedPatientItems(formData as BookingItems)),
    visible: showIf(
      (formData, sharedData) =>
        canContinueAfterHealthCard(formData, sharedData) &&
        sharedData.inviteData?.invitefeetype === InviteFeeType.Clinic &&
        hasDiscountFee(getSelectedClinic(formData, sharedData), isOnline(formData), getSelectedPatientItems(formData)),
    ),
  },
});
