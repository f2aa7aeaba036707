import { InviteFeeType } from '@/modules/appointments/constants';
import { AnalyticsID, ButtonStrings } from '@/modules/forms/constants';
import type { ButtonSetup, FormScreenState } from '@/modules/forms/controller/types';
import { Language } from '@/texts/Language';

import { PageIDs } from '../constants';
import { getSelectedClinic, isOnline } from '../formData';
import type { BookingFormTypes, BookingItems, SharedData } from '../types';

const defaultButtonConfig: ButtonSetup = {
  btn__onlyPrimary: null,
  pBtn__class: undefined,
  pBtn__disabled: false,
  pBtn__title: ButtonStrings.continue,
  pBtn__analytics: AnalyticsID.continueButton,
  sBtn__disabled: false,
  sBtn__title: ButtonStrings.back,
  sBtn__analytics: AnalyticsID.secondaryButton,
};

const submitButtonConfig: ButtonSetup = {
  ...defaultButtonConfig,
  pBtn__title: ButtonStrings.submit,
  pBtn__analytics: AnalyticsID.finishButton,
};

const payButtonConfig: ButtonSetup = {
  ...defaultButtonConfig,
  pBtn__title: 'PAY NOW',
  pBtn__analytics: 'PayButton',
  pBtn__class: ['btn002Right', 'crimson'],
};

/**
 * Whether the patient pays in the app. For an invitation with the clinic's regular fee, this depends on the clinic's
 * settings. Otherwise, the patient always pays in the app.
 */
export function isPaywallEnabled(formData: BookingItems, sharedData: SharedData): boolean {
  const isInviteWithClinicFee = sharedData.inviteData?.invitefeetype === InviteFeeType.Clinic;
  if (!isInviteWithClinicFee) return true;
  const clinic = getSelectedClinic(formData, sharedData);
  return Boolean(isOnline(formData) ? clinic?.OnlinePaywallEnabled : clinic?.PhysicalPaywallEnabled);
}

export function getButtonSetup(state: FormScreenState<BookingFormTypes>): ButtonSetup {
  const { steps, currentStep, data: formData, sharedData } = state;
  const pageID = steps[currentStep]?.id;
  if (pageID === PageIDs.result) return isPaywallEnabled(formData, sharedData) ? payButtonConfig : submitButtonConfig;
  return pageID === PageIDs.healthCard ? getHealthCardButtonSetup(state) : defaultButtonConfig;
}

function getHealthCardButtonSetup({ data, sharedData, isFormValid }: FormScreenState<BookingFormTypes>): ButtonSetup {
  const configuration = sharedData.formConfiguration;
  // For an existing booking request, the patient only completes the LOA (the insurer's letter of authorisation). Right
  // after the booking, there is also a button to do so later.
  const mustCompleteLOA = configuration.isLOAUpdate && !sharedData.fromSuccessfulBooking;
  if (mustCompleteLOA) return { ...submitButtonConfig, btn__onlyPrimary: true, pBtn__disabled: !isFormValid };
  // `FormScreen` shows this button as disabled while the form is invalid, even without `pBtn__disabled`.
  if (configuration.canRequestLOA) return submitButtonConfig;

  // The primary button submits the booking with a complete LOA, and the secondary button without it.
  const canSubmitNow = configuration.hmo__enableSubmitNow && isFormValid;
  const canSubmitLOAInPerson = configuration.canVerifyLOA && !isOnline(data) && !configuration.hmo__hasRequiredFields;
  const submitWithoutLOATitle = canSubmitLOAInPerson ? 'Submit In Person' : Language.get('txt479');
  return {
    ...submitButtonConfig,
    btn__onlyPrimary: !configuration.hmo__showSubmitLater,
    pBtn__title: Language.get('txt478'),
    pBtn__disabled: !canSubmitNow,
    sBtn__title: submitWithoutLOATitle,
    sBtn__analytics: AnalyticsID.finishButton,
  };
}
