import { toISO } from '../../clock.ts';
import { gateway } from '../payments/gateway.ts';
import type { AppointmentsDesk } from './appointments.ts';
import { type Booking, isRefused } from './Booking.ts';

export const sampleFees = { fee: 500, servicecharge: 50 };

/** Opens a booking's bill at the gateway and gives its payment page. Once it is paid, the request goes on to the clinic. */
export function chargeBookingFee(
  { sandbox, now }: AppointmentsDesk,
  booking: Booking,
  fees: { fee: number; servicecharge: number },
) {
  const { open, pageOf } = sandbox.use(gateway);
  const bill: Booking['bill'] = { id: `bill-${booking.id}`, ...fees };
  booking.bill = bill;
  open({
    id: bill.id,
    type: 'bookingrequest_app',
    accountid: booking.accountid,
    title: `Consultation with Dr. ${booking.doctor.name}`,
    subtotal: fees.fee,
    serviceCharge: fees.servicecharge,
    specialMethods: ['Brevimond'],
    recordOf: () => booking.record,
    isCalledOff: () => isRefused(booking) || booking.status === 'Cancel' || booking.status === 'voided',
    onPaid() {
      bill.settledAt = toISO(now());
      if (booking.status === 'payment') booking.status = 'Pending';
    },
  });
  return pageOf(bill.id);
}

/** A sample's bill, paid a moment ago. */
export function addPaidFee(practice: AppointmentsDesk, booking: Booking) {
  chargeBookingFee(practice, booking, sampleFees);
  practice.sandbox.use(gateway).find(booking.bill?.id)?.clear(practice.now());
}
