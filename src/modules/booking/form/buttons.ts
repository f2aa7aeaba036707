import { InviteFeeType } from '@/modules/appointments/constants';
import { AnalyticsID, ButtonStrings } from '@/modules/forms/constants';
import type { ButtonSetup, HostState } from '@/modules/forms/host/types';
import { Language } from '@/texts/Language';

import { clinicOf, isOnline } from '../answers';
import { PageIDs } from '../constants';
import type { BookingItems, BookingKind, SharedData } from '../types';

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

const submit = { ...defaultButtonConfig, pBtn__title: ButtonStrings.submit, pBtn__analytics: AnalyticsID.finishButton };

const pay: ButtonSetup = {
  ...defaultButtonConfig,
  pBtn__title: 'PAY NOW',
  pBtn__analytics: 'PayButton',
  pBtn__class: ['btn002Right', 'crimson'],
};

/** Whether the fee is paid in the app. Only an invitation at the clinic's own prices leaves that to the clinic. */
export function isPaywallEnabled(data: BookingItems, shared: SharedData): boolean {
  if (shared.inviteData?.invitefeetype !== InviteFeeType.Clinic) return true;
  return Boolean(clinicOf(data, shared)?.[isOnline(data) ? 'OnlinePaywallEnabled' : 'PhysicalPaywallEnabled']);
}

export function buttonsOf({ steps, currentStep, data, sharedData, isFormValid }: HostState<BookingKind>): ButtonSetup {
  const page = steps[currentStep]?.id;
  if (page === PageIDs.result) return isPaywallEnabled(data, sharedData) ? pay : submit;
  if (page !== PageIDs.healthCard) return defaultButtonConfig;

  const is = sharedData.formConfiguration;
  if (is.isLOAUpdate && !sharedData.fromSuccessfulBooking) {
    return { ...submit, btn__onlyPrimary: true, pBtn__disabled: !isFormValid };
  }
  if (is.canRequestLOA) return submit;
  const canBring = is.canVerifyLOA && !isOnline(data) && !is.hmo__hasRequiredFields;
  return {
    ...submit,
    btn__onlyPrimary: !is.hmo__showSubmitLater,
    pBtn__title: Language.get('txt478'),
    pBtn__disabled: !(is.hmo__enableSubmitNow && isFormValid),
    sBtn__title: canBring ? 'Submit In Person' : Language.get('txt479'),
    sBtn__analytics: AnalyticsID.finishButton,
  };
}
