import { Text } from '@/components/text/StyledText';
import { toPhil, withTimezoneNote } from '@/core/dates/philippineTime';
import type { Survey } from '@/modules/feedback/schemas';
import { type HomeServiceStatus, PC_vxhomeservicelabsStatusCodes as s } from '@/modules/orders/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getOrderStatusIcon__HomeServiceLabs } from '@/modules/orders/status/icons';
import { Language, type PlainTextID } from '@/texts/Language';

import { StatusLine } from '../../blocks/StatusLine';

/** The number and the status of a booking. */
export const OrderNumberStatus = ({ survey, ...order }: OrderRecord & { survey?: Survey }) => (
  <StatusLine
    icon={getOrderStatusIcon__HomeServiceLabs(order)}
    numbers={[Language.get('txt810__stringOnly', { strings: [order.orderrefno || order.orderid] })]}
    survey={survey}
  >
    {getOrderStatusText(order)}
  </StatusLine>
);

type Line = [PlainTextID, colour: string];
const cancelled: Line = ['txt465', 'crimson'];

const lines: Record<Exclude<HomeServiceStatus, typeof s.CONFIRMED>, Line> = {
  [s.PENDING]: ['txt207', 'carrotOrange'],
  [s.AWAITING_PAYMENT]: ['txt114', 'carrotOrange'],
  [s.COMPLETED]: ['txt632', 'mountainGreen'],
  [s.AWAITING_RESULTS]: ['txt828', 'mountainGreen'],
  [s.MEDTECH_ON_THE_WAY]: ['txt825', 'mountainGreen'],
  [s.CANCELLED__UNRESPONSIVE]: cancelled,
  [s.CANCELLED__CHANGEOFMIND]: cancelled,
  [s.CANCELLED__PATIENTSFAULT]: cancelled,
  [s.CANCELLED__MEDTECHSFAULT]: cancelled,
  [s.CANCELLED__TOBEREFUNDED]: cancelled,
  [s.REFUNDED]: cancelled,
};

function getOrderStatusText({ status = 0, timeOfAppointment, timeslotdesc }: OrderRecord) {
  if (status === s.CONFIRMED) {
    const hours = withTimezoneNote(timeslotdesc, timeOfAppointment);
    const time = [toPhil(timeOfAppointment, 'MMM DD, YYYY'), hours].filter(Boolean).join(' | ');
    return Language.get('txt820', { strings: [time] });
  }
  const line: Line | undefined = lines[status as keyof typeof lines];
  return line && <Text xClass={['Body2', line[1]]}>{Language.get(line[0])}</Text>;
}
