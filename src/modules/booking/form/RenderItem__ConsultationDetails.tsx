import { addAmounts } from '@/core/money';
import { AppointmentStatuses, InviteFeeType } from '@/modules/appointments/constants';

import { clinicOf } from '../answers';
import { BookingSummary } from '../BookingSummary';
import type { BookingItemProps } from '../types';
import { isPaywallEnabled } from './buttons';

/** The booking with its price, before it is sent. */
export function RenderItem__ConsultationDetails(props: BookingItemProps<'consultationDetails'>) {
  const { item, formData, sharedData } = props;
  const { inviteData } = sharedData;
  const clinic = clinicOf(formData, sharedData);
  const paywallEnabled = isPaywallEnabled(formData, sharedData);
  const { fee: subtotal, servicecharge: service_charge = 0 } = item.value ?? {};
  const total_amount = { value: addAmounts(subtotal, service_charge), breakdown: { subtotal, service_charge } };

  return (
    <BookingSummary
      {...{ formData, sharedData, paywallEnabled }}
      request={{ status: AppointmentStatuses.payment, clinicid: clinic?.clinicid }}
      clinicObj={clinic}
      checkoutTransaction={paywallEnabled && (subtotal || service_charge) ? { total_amount } : undefined}
      hideInstructionsOverride={inviteData && inviteData.invitefeetype !== InviteFeeType.Clinic}
      showFooterButtons={false}
    />
  );
}
