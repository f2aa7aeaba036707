import { View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { toPhil, withTimezoneNote } from '@/core/dates/philippineTime';
import { namesCombiner } from '@/core/text';
import type { OrderRecord } from '@/modules/orders/schemas';
import { Language } from '@/texts/Language';

import { Preview } from './Preview';

export type Booking = Pick<
  OrderRecord,
  'timeOfAppointment' | 'timeslotdesc' | 'firstname' | 'lastname' | 'mobilenumber' | 'address'
>;

const itemIDsByRow = [
  ['preferredDate', 'preferredTime'],
  ['contactPerson', 'mobileNumber'],
  'street',
  'city',
  'buildingname',
];

export function BookingDetails({ orderData: booking }: { orderData?: Booking }) {
  if (!booking) return null;
  const { timeOfAppointment, timeslotdesc, firstname, lastname, mobilenumber, address } = booking;
  const timeslot = withTimezoneNote(timeslotdesc, timeOfAppointment);
  const items = [
    { id: 'preferredDate', label: Language.get('txt178'), value: toPhil(timeOfAppointment, 'ddd, MMM DD, YYYY') },
    { id: 'preferredTime', label: Language.get('txt179'), value: timeslot, visible: !!timeslot },
    { id: 'contactPerson', label: Language.get('txt101'), value: namesCombiner([firstname, lastname]) },
    { id: 'mobileNumber', label: Language.get('txt102'), value: mobilenumber },
    { id: 'street', label: Language.get('txt103'), value: address?.street, visible: !!address?.street },
    { id: 'city', label: Language.get('txt218'), value: address?.city, visible: !!address?.city },
    {
      id: 'buildingname',
      label: Language.get('txt104'),
      value: address?.buildingname,
      visible: !!address?.buildingname,
    },
  ];
  return (
    <View style={{ gap: 15 }}>
      <Headings heading={Language.get('txt795')} />
      <Preview formName="PCRTestsBookingDetails" items={items} itemIDsByRow={itemIDsByRow} />
    </View>
  );
}
