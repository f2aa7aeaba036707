import { Text } from '@/components/text/StyledText';
import { toPhil, withTimezoneNote } from '@/core/dates/philippineTime';
import type { Survey } from '@/modules/feedback/schemas';
import { type HomeServiceStatus, PC_vxhomeservicelabsStatusCodes as statusCodes } from '@/modules/orders/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getOrderStatusIcon__HomeServiceLabs } from '@/modules/orders/status/icons';
import { Language, type PlainTextID } from '@/texts/Language';

import { OrderHeader } from '../../blocks/OrderHeader';

export const OrderNumberStatus = ({ survey: ratingSurvey, ...order }: OrderRecord & { survey?: Survey }) => (
  <OrderHeader
    icon={getOrderStatusIcon__HomeServiceLabs(order)}
    titleLines={[Language.get('txt810__stringOnly', { strings: [order.orderrefno || order.orderid] })]}
    ratingSurvey={ratingSurvey}
  >
    {getOrderStatusText(order)}
  </OrderHeader>
);

type StatusText = { textID: PlainTextID; colour: string };
const cancelled: StatusText = { textID: 'txt465', colour: 'crimson' };

/** The text for a confirmed booking contains the date, so it is not in this table. */
const statusTexts: Record<Exclude<HomeServiceStatus, typeof statusCodes.CONFIRMED>, StatusText> = {
  [statusCodes.PENDING]: { textID: 'txt207', colour: 'carrotOrange' },
  [statusCodes.AWAITING_PAYMENT]: { textID: 'txt114', colour: 'carrotOrange' },
  [statusCodes.COMPLETED]: { textID: 'txt632', colour: 'mountainGreen' },
  [statusCodes.AWAITING_RESULTS]: { textID: 'txt828', colour: 'mountainGreen' },
  [statusCodes.MEDTECH_ON_THE_WAY]: { textID: 'txt825', colour: 'mountainGreen' },
  [statusCodes.CANCELLED__UNRESPONSIVE]: cancelled,
  [statusCodes.CANCELLED__CHANGEOFMIND]: cancelled,
  [statusCodes.CANCELLED__PATIENTSFAULT]: cancelled,
  [statusCodes.CANCELLED__MEDTECHSFAULT]: cancelled,
  [statusCodes.CANCELLED__TOBEREFUNDED]: cancelled,
  [statusCodes.REFUNDED]: cancelled,
};

function getOrderStatusText({ status = 0, timeOfAppointment, timeslotdesc }: OrderRecord) {
  if (status === statusCodes.CONFIRMED) {
    const date = toPhil(timeOfAppointment, 'MMM DD, YYYY');
    const hours = withTimezoneNote(timeslotdesc, timeOfAppointment);
    const dateAndHours = [date, hours].filter(Boolean).join(' | ');
    // "txt820" is a rich text, which already has a style.
    return Language.get('txt820', { strings: [dateAndHours] });
  }
  const statusText: StatusText | undefined = statusTexts[status as keyof typeof statusTexts];
  return statusText && <Text xClass={['Body2', statusText.colour]}>{Language.get(statusText.textID)}</Text>;
}
