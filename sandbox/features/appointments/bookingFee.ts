/*
 * Bills a booking's fee through the payment gateway, handing it callbacks that read and update the
 * booking itself, so they see later changes to its record or status. createPaidFeeBill has to run
 * createFeeBill first, because that sets the `booking.bill` whose id it looks up.
 */
import { toISO } from '../../clock.ts';
import { paymentGatewayFeature } from '../payments/gateway.ts';
import type { AppointmentServices } from './appointments.ts';
import { type Booking, isRejected } from './Booking.ts';

export const sampleFees = { fee: 500, servicecharge: 50 };

/**
 * Creates the bill for the fee of a booking, and returns the URL of the payment page. The clinic receives the booking
 * request after the patient has paid.
 */
export function createFeeBill(
  { sandbox, getCurrentTime }: AppointmentServices,
  booking: Booking,
  fees: { fee: number; servicecharge: number },
): string {
  const { createBill, getPaymentURL } = sandbox.getFeature(paymentGatewayFeature);
  const bill: Booking['bill'] = { id: `bill-${booking.id}`, ...fees };
  // onPaid below writes `settledAt` to this same object, so the booking's bill shows the payment.
  booking.bill = bill;
  createBill({
    id: bill.id,
    type: 'bookingrequest_app',
    accountid: booking.accountid,
    title: `Consultation with Dr. ${booking.doctor.name}`,
    subtotal: fees.fee,
    serviceCharge: fees.servicecharge,
    specialMethods: ['Brevimond'],
    getPatientRecord: () => booking.record,
    isCancelled: () => isRejected(booking) || booking.status === 'Cancel' || booking.status === 'voided',
    onPaid() {
      bill.settledAt = toISO(getCurrentTime());
      // Only a booking that still waits for payment moves on; one that was cancelled meanwhile
      // keeps its status.
      if (booking.status === 'payment') booking.status = 'Pending';
    },
  });
  return getPaymentURL(bill.id);
}

export function createPaidFeeBill(services: AppointmentServices, booking: Booking) {
  createFeeBill(services, booking, sampleFees);
  services.sandbox
    .getFeature(paymentGatewayFeature)
    .findTransaction(booking.bill?.id)
    ?.markPaid(services.getCurrentTime());
}
