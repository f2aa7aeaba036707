import type { ReactNode } from 'react';

import { dateFormatShortMonth, dayDateShortHandFormat } from '@/core/dates/patterns';
import { toPhil, toPhilMoment, withTimezoneNote } from '@/core/dates/philippineTime';
import { formatPrice } from '@/core/money';
import type { Infer } from '@/core/schemas/schema';
import { getStatusInfo } from '@/modules/orders/status/stages';
import { Language, type TextID } from '@/texts/Language';
import { bold, rich, styled, unstyled } from '@/texts/rich';
import type { TextArgs } from '@/texts/TextArgs';

import type { paymentSchema, reminderSchema } from './messageSchemas';

export type Payment = Infer<typeof paymentSchema>;
/** An order tells this as well. */
type CashPayment = Pick<Payment, 'amount' | 'partnercode' | 'paymenttype' | 'paymentstatus'>;

/** The same words for a bubble, and for a line of the inbox. */
type Forms = { rich: ReactNode; plain: string };

const both = (id: TextID, args?: TextArgs): Forms => ({
  get rich() {
    return Language.get(id, args);
  },
  get plain() {
    return String(Language.get(`${id}__stringOnly`, args));
  },
});

export const unknownPaymentText = 'Unable to show payment details, please contact the pharmacist for details';

/** Most texts put the sign of the peso in front themselves. An amount that didn't come isn't zero. */
export const formatAmount = ({ amount }: Pick<Payment, 'amount'>) => formatPrice(amount, '');
const withAmount = (payment: Pick<Payment, 'amount'>) => ({ numbers: [formatAmount(payment)] });
export const formatDay = (instant?: string) => toPhil(instant, dayDateShortHandFormat);

export const isDeliveryPartner = ({ partnercode }: CashPayment) => partnercode === 'ssd';
export const isCashDue = ({ paymenttype, paymentstatus }: CashPayment) =>
  paymenttype === 'cod' && paymentstatus === 'unpaid';

export const processingText = 'Our pharmacist will now process your order.';

export const OrderTexts = {
  unpaid_cod: (payment: CashPayment) => both(isDeliveryPartner(payment) ? 'txt193' : 'txt234', withAmount(payment)),
  actionButton: (payment: Payment) => (isDeliveryPartner(payment) ? 'PAY FOR ORDER' : Language.get('txt197')),
  shipped: (payment: CashPayment) => both(isCashDue(payment) ? 'txt235' : 'txt225', withAmount(payment)),
  cancelled: ({ reason, orderstatus }: Payment) =>
    both('txt243', { strings: [reason || getStatusInfo({ status: orderstatus })?.label] }),
};

export const HomeServiceTexts = {
  paymentRequest: (payment: Payment) =>
    both('txt819', { strings: [formatDay(payment.schedule)], ...withAmount(payment) }),
  confirmed: (payment: Payment) => both('txt822', { strings: [formatDay(payment.schedule)], ...withAmount(payment) }),
  reminder: ({ patient, timeOfAppointment }: Infer<typeof reminderSchema>) =>
    both('txt824', { strings: [patient?.firstname, toPhil(timeOfAppointment, dateFormatShortMonth)] }),
};

/** As "Tue, Mar 5, 2024 between 9AM and 10AM". */
function getHPEVisitSchedule(instant?: string): string {
  const day = formatDay(instant);
  const start = toPhilMoment(instant);
  return (
    day && withTimezoneNote(`${day} between ${start.format('hA')} and ${start.add(1, 'hour').format('hA')}`, instant)
  );
}

const expressLane = 'Present your Zephrun express code to be redirected to our exclusive express lane:';

export const ExpressTexts = {
  paymentRequest({ schedule, amount }: Payment): Forms {
    const text = rich(
      'Paragraph1',
      `To confirm your Ve-Vuvuziziz booking on ${getHPEVisitSchedule(schedule)}, please pay `,
      bold(`₱${formatAmount({ amount })}`),
      ' by tapping the button below',
    );
    return { rich: styled(text), plain: String(unstyled(text)) };
  },

  confirmed({ timeOfAppointment, selectedBranch, hpEndorsementId }: Payment): Forms {
    const code = hpEndorsementId ? `ZR ${hpEndorsementId}` : '';
    const visit = [
      "We've confirmed your payment and your branch visit for ",
      bold(getHPEVisitSchedule(timeOfAppointment)),
      ' at ',
      bold(`Ve-Vuvuziziz Diagnostics ${selectedBranch?.branchName ?? ''}`),
      '.',
    ];
    return {
      rich: styled(rich('Paragraph1', ...visit, ...(code ? [`\n${expressLane}\n`, bold(code)] : []))),
      plain: String(unstyled(rich('Paragraph1', ...visit, ` ${expressLane} ${code}`))),
    };
  },
};
