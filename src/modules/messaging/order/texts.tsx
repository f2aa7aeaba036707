import type { ReactNode } from 'react';

import { dateFormatShortMonth, dayDateShortHandFormat } from '@/core/dates/patterns';
import { toPhil, toPhilMoment, withTimezoneNote } from '@/core/dates/philippineTime';
import { formatPrice } from '@/core/money';
import type { Infer } from '@/core/schemas/schema';
import { getStatusInfo } from '@/modules/orders/status/stages';
import { Language, type TextID } from '@/texts/Language';
import { bold, createRichText, renderPlainText, renderRichText } from '@/texts/rich';
import type { TextArgs } from '@/texts/TextArgs';

import type { orderUpdateSchema, reminderSchema } from './messageSchemas';

export type OrderUpdate = Infer<typeof orderUpdateSchema>;
/** An order and an order update both have these fields. */
type OrderFields = Pick<OrderUpdate, 'amount' | 'partnercode' | 'paymenttype' | 'paymentstatus'>;

/** A text with formatting for a chat bubble, and the same text without formatting for the inbox. */
type RichAndPlainText = { formatted: ReactNode; plain: string };

/** Getters create only the text that the caller reads. */
const createRichAndPlainText = (textID: TextID, textArgs?: TextArgs): RichAndPlainText => ({
  get formatted() {
    return Language.get(textID, textArgs);
  },
  get plain() {
    return String(Language.get(`${textID}__stringOnly`, textArgs));
  },
});

export const missingPaymentDetailsText = 'Unable to show payment details, please contact the pharmacist for details';

/** Formats the amount without "₱", because most texts already contain the sign. Returns "--" for a missing amount. */
export const formatAmount = ({ amount }: Pick<OrderUpdate, 'amount'>) => formatPrice(amount, '');
export const formatDay = (instant?: string) => toPhil(instant, dayDateShortHandFormat);

export const isDeliveredByPartner = ({ partnercode }: OrderFields) => partnercode === 'ssd';
export const isCashDue = ({ paymenttype, paymentstatus }: OrderFields) =>
  paymenttype === 'cod' && paymentstatus === 'unpaid';

export const processingText = 'Our pharmacist will now process your order.';

export const OrderTexts = {
  unpaid_cod(order: OrderFields) {
    const deliveryPartnerTextId = 'txt193';
    const riderTextId = 'txt234';
    const textId = isDeliveredByPartner(order) ? deliveryPartnerTextId : riderTextId;
    return createRichAndPlainText(textId, { numbers: [formatAmount(order)] });
  },
  actionButton(order: OrderFields) {
    const proofOfPaymentLabel = Language.get('txt197');
    return isDeliveredByPartner(order) ? 'PAY FOR ORDER' : proofOfPaymentLabel;
  },
  shipped(order: OrderFields) {
    const unpaidOrderTextId = 'txt235';
    const paidOrderTextId = 'txt225';
    const textId = isCashDue(order) ? unpaidOrderTextId : paidOrderTextId;
    return createRichAndPlainText(textId, { numbers: [formatAmount(order)] });
  },
  cancelled({ reason, orderstatus }: OrderUpdate) {
    const statusLabel = getStatusInfo({ status: orderstatus })?.label;
    return createRichAndPlainText('txt243', { strings: [reason || statusLabel] });
  },
};

const getScheduleAndAmount = (orderUpdate: OrderUpdate): TextArgs => ({
  strings: [formatDay(orderUpdate.schedule)],
  numbers: [formatAmount(orderUpdate)],
});

export const HomeServiceTexts = {
  paymentRequest: (orderUpdate: OrderUpdate) => createRichAndPlainText('txt819', getScheduleAndAmount(orderUpdate)),
  confirmed: (orderUpdate: OrderUpdate) => createRichAndPlainText('txt822', getScheduleAndAmount(orderUpdate)),
  reminder({ patient, timeOfAppointment }: Infer<typeof reminderSchema>) {
    const appointmentDate = toPhil(timeOfAppointment, dateFormatShortMonth);
    return createRichAndPlainText('txt824', { strings: [patient?.firstname, appointmentDate] });
  },
};

/** Formats the time of an appointment as "Tue, Mar 5, 2024 between 9AM and 10AM". */
function getHPEVisitSchedule(instant?: string): string {
  const day = formatDay(instant);
  if (!day) return '';
  const startTime = toPhilMoment(instant);
  const endTime = startTime.add(1, 'hour');
  return withTimezoneNote(`${day} between ${startTime.format('hA')} and ${endTime.format('hA')}`, instant);
}

const expressLaneText = 'Present your Zephrun express code to be redirected to our exclusive express lane:';

export const ExpressTexts = {
  paymentRequest({ schedule, amount }: OrderUpdate): RichAndPlainText {
    const text = createRichText(
      'Paragraph1',
      `To confirm your Ve-Vuvuziziz booking on ${getHPEVisitSchedule(schedule)}, please pay `,
      bold(`₱${formatAmount({ amount })}`),
      ' by tapping the button below',
    );
    return { formatted: renderRichText(text), plain: String(renderPlainText(text)) };
  },

  confirmed({ timeOfAppointment, selectedBranch, hpEndorsementId }: OrderUpdate): RichAndPlainText {
    const expressCode = hpEndorsementId ? `ZR ${hpEndorsementId}` : '';
    const confirmation = [
      "We've confirmed your payment and your branch visit for ",
      bold(getHPEVisitSchedule(timeOfAppointment)),
      ' at ',
      bold(`Ve-Vuvuziziz Diagnostics ${selectedBranch?.branchName ?? ''}`),
      '.',
    ];
    const codeParts = expressCode ? [`\n${expressLaneText}\n`, bold(expressCode)] : [];
    const richText = createRichText('Paragraph1', ...confirmation, ...codeParts);
    const plainText = createRichText('Paragraph1', ...confirmation, ` ${expressLaneText} ${expressCode}`);
    return { formatted: renderRichText(richText), plain: String(renderPlainText(plainText)) };
  },
};
