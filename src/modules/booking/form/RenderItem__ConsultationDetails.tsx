import { addAmounts } from '@/core/money';
import { AppointmentStatuses, InviteFeeType } from '@/modules/appointments/constants';

import { BookingSummary } from '../BookingSummary';
import { getSelectedClinic } from '../formData';
import type { BookingItemProps } from '../types';
import { isPaywallEnabled } from './buttons';

/** Shows the booking and its fees before the request is sent. */
export function RenderItem__ConsultationDetails(props: BookingItemProps<'consultationDetails'>) {
  const { item, formData, sharedData } = props;
  const clinic = getSelectedClinic(formData, sharedData);
  const paywallEnabled = isPaywallEnabled(formData, sharedData);
  const { fee: subtotal, servicecharge: service_charge = 0 } = item.value ?? {};
  const hasFees = Boolean(subtotal || service_charge);
  const total_amount = { value: addAmounts(subtotal, service_charge), breakdown: { subtotal, service_charge } };
  // The back end creates the bill after the booking. Before that, the summary shows the fees from this incomplete bill.
  const incompleteBill = paywallEnabled && hasFees ? { total_amount } : undefined;
  const { inviteData } = sharedData;
  const isInviteWithSpecialFee = Boolean(inviteData) && inviteData?.invitefeetype !== InviteFeeType.Clinic;

  return (
    <BookingSummary
      formData={formData}
      sharedData={sharedData}
      paywallEnabled={paywallEnabled}
      // With this status, the summary looks like a booking request that still has to be paid.
      extraCardData={{ status: AppointmentStatuses.payment, clinicid: clinic?.clinicid }}
      clinicObj={clinic}
      checkoutTransaction={incompleteBill}
      // The clinic's payment instructions only apply to its regular fee.
      hideInstructionsOverride={isInviteWithSpecialFee}
      showFooterButtons={false}
    />
  );
}
