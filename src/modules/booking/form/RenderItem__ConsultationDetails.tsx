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
  const { inviteData } = sharedData;
  const isInviteWithClinicFee = inviteData?.invitefeetype === InviteFeeType.Clinic;
  const isInviteWithoutClinicFee = Boolean(inviteData) && !isInviteWithClinicFee;

  return (
    <BookingSummary
      formData={formData}
      sharedData={sharedData}
      paywallEnabled={paywallEnabled}
      extraConsultationData={{ status: AppointmentStatuses.payment, clinicid: clinic?.clinicid }}
      clinicObj={clinic}
      checkoutTransaction={paywallEnabled && hasFees ? { total_amount } : undefined}
      // The instructions are about paying the clinic's regular fee.
      hideInstructionsOverride={isInviteWithoutClinicFee}
      showFooterButtons={false}
    />
  );
}
