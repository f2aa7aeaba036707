type ClinicFees = Partial<Record<'bookingfee' | 'servicefee' | 'virtualbookingfee' | 'virtualservicefee', number>>;

/** What a clinic takes for a booking, online or on site. @unused */
export function serviceFeesByType(clinic: ClinicFees, isVirtual = false) {
  const finalFees = isVirtual
    ? { bookingfee: clinic.virtualbookingfee, servicefee: clinic.virtualservicefee }
    : { bookingfee: clinic.bookingfee, servicefee: clinic.servicefee };
  return { finalFees, totalFee: (finalFees.bookingfee ?? 0) + (finalFees.servicefee ?? 0) };
}

/** @unused */
export const computeBookingFees = (fees: { fee?: number; servicecharge?: number } = {}) => ({
  fees,
  totalFee: (fees.fee ?? 0) + (fees.servicecharge ?? 0),
});
