/*
 * Wording for order and booking forms: step buttons, exit confirmation, reasons to pick as
 * feedback, and a consent statement. The entries are plain strings without arguments.
 */
import type { TextTable } from '../TextTable';

/**
 * txt129 and txt130 answer the same question, so their wording has to stay a pair. The same goes
 * for both names in txt966, which occur twice.
 */
export const forms = {
  txt056: 'Delivery Details',
  txt099: 'Continue',
  txt109: 'Back',
  txt110: 'Finish Order',
  txt129: 'Yes, exit',
  txt130: 'No, continue',
  txt137: 'Change',
  txt169: 'Finish Booking',
  txt185: 'Remove',
  txt356: 'Attach more',
  txt391: 'Schedule',
  txt392: 'Profile',
  txt661: 'Ensure all items are included in the order',
  txt662: 'Inform driver about the paid delivery fee',
  txt663: 'Reduce wait time for delivery',
  txt679: 'Show concern to patients',
  txt680: 'Give clear and simple explanations',
  txt681: 'Avoid unprofessional attitude',
  txt682: 'Reduce wait time',
  txt683: 'Patient Safety',
  txt684: 'Avoid last-minute cancellations',
  txt966:
    'I consent to share my name, email, and mobile number to Tessaline and Quorvela support team to resolve the issue stated above. Furthermore, I consent to allow Tessaline and Quorvela to contact me through my email and mobile number regarding this issue.',
  txt1418: 'Continue to Generate Reference Code',
} satisfies TextTable;
