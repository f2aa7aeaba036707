/*
 * Chooses the titles, analytics IDs and enabled state of the form's two buttons from the current
 * page and the form data. `getButtonSetup` picks the setup by page. The result page depends on
 * whether the patient pays in the app, and the LOA page on what the insurer supports. The setups
 * extend a shared default, so each one states only its differences.
 */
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

/** Whether the patient pays in the app. */
export function isPaywallEnabled(formData: BookingItems, sharedData: SharedData): boolean {
  const isInviteWithClinicFee = sharedData.inviteData?.invitefeetype === InviteFeeType.Clinic;
  // Without an invitation, or with another type of fee, the clinic's settings don't matter.
  if (!isInviteWithClinicFee) return true;
  const clinic = getSelectedClinic(formData, sharedData);
  // Each consultation type has its own setting. With only `OnlinePaywallEnabled` set, an online
  // consultation shows the pay button and a clinic visit the submit button. If no clinic is found,
  // the result is false.
  return Boolean(isOnline(formData) ? clinic?.OnlinePaywallEnabled : clinic?.PhysicalPaywallEnabled);
}

export function getButtonSetup(state: FormScreenState<BookingFormTypes>): ButtonSetup {
  const { steps, currentStep, data: formData, sharedData } = state;
  // Undefined if the step doesn't exist, which leads to the default buttons.
  const pageID = steps[currentStep]?.id;
  if (pageID === PageIDs.result) return isPaywallEnabled(formData, sharedData) ? payButtonConfig : submitButtonConfig;
  return pageID === PageIDs.healthCard ? getHealthCardButtonSetup(state) : defaultButtonConfig;
}

/** The buttons of the page that asks for the insurer's letter of authorisation (LOA). */
function getHealthCardButtonSetup(state: FormScreenState<BookingFormTypes>): ButtonSetup {
  const { formConfiguration, fromSuccessfulBooking: isJustBooked } = state.sharedData;
  const mustCompleteLOA = formConfiguration.isLOAUpdate && !isJustBooked;
  // Keep this before the `canRequestLOA` check. Here the booking already exists, so there is
  // nothing to submit later and the secondary button is hidden.
  if (mustCompleteLOA) return { ...submitButtonConfig, btn__onlyPrimary: true };
  return formConfiguration.canRequestLOA ? submitButtonConfig : getSubmitNowOrLaterSetup(state);
}

/** The secondary button books without a complete letter of authorisation (LOA). The patient submits the LOA later. */
function getSubmitNowOrLaterSetup({ data, sharedData }: FormScreenState<BookingFormTypes>): ButtonSetup {
  const configuration = sharedData.formConfiguration;
  const isClinicVisit = !isOnline(data);
  const canSubmitAllFieldsLater = !configuration.hmo__hasRequiredFields;
  // For example, a clinic visit with an insurer that verifies LOAs but requires no fields offers
  // "Submit In Person". An online consultation gets the other title.
  const canSubmitLOAInPerson = configuration.canVerifyLOA && isClinicVisit && canSubmitAllFieldsLater;
  // This setup is used only if the insurer takes no LOA requests from the app.
  // `hmo__enableSubmitNow` then depends on a complete LOA alone, so the primary button stays
  // disabled until all its fields are filled.
  return {
    ...submitButtonConfig,
    btn__onlyPrimary: !configuration.hmo__showSubmitLater,
    pBtn__title: Language.get('txt478'),
    pBtn__disabled: !configuration.hmo__enableSubmitNow,
    sBtn__title: canSubmitLOAInPerson ? 'Submit In Person' : Language.get('txt479'),
    sBtn__analytics: AnalyticsID.finishButton,
  };
}
