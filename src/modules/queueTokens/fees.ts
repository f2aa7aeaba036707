type ClinicFees = {
  bookingfee?: number;
  servicefee?: number;
  virtualbookingfee?: number;
  virtualservicefee?: number;
};

/** Returns a clinic's fees for an online or on-site booking, and their sum. @unused */
export function serviceFeesByType(clinic: ClinicFees, isVirtual = false) {
  const finalFees = isVirtual
    ? { bookingfee: clinic.virtualbookingfee, servicefee: clinic.virtualservicefee }
    : { bookingfee: clinic.bookingfee, servicefee: clinic.servicefee };
  const { bookingfee = 0, servicefee = 0 } = finalFees;
  return { finalFees, totalFee: bookingfee + servicefee };
}

/** @unused */
export function computeBookingFees(fees: { fee?: number; servicecharge?: number } = {}) {
  const { fee = 0, servicecharge = 0 } = fees;
  return { fees, totalFee: fee + servicecharge };
}
