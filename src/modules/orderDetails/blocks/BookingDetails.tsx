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

const layout = [
  ['preferredDate', 'preferredTime'],
  ['contactPerson', 'mobileNumber'],
  'street',
  'city',
  'buildingname',
];

/** When and where the tests take place, and whom to call. */
export function BookingDetails({ orderData }: { orderData?: Booking }) {
  if (!orderData) return null;
  const { timeOfAppointment, timeslotdesc, firstname, lastname, mobilenumber, address } = orderData;
  const ifSet = (value?: string) => ({ value, visible: !!value });
  const items = [
    { id: 'preferredDate', label: Language.get('txt178'), value: toPhil(timeOfAppointment, 'ddd, MMM DD, YYYY') },
    { id: 'preferredTime', label: Language.get('txt179'), ...ifSet(withTimezoneNote(timeslotdesc, timeOfAppointment)) },
    { id: 'contactPerson', label: Language.get('txt101'), value: namesCombiner([firstname, lastname]) },
    { id: 'mobileNumber', label: Language.get('txt102'), value: mobilenumber },
    { id: 'street', label: Language.get('txt103'), ...ifSet(address?.street) },
    { id: 'city', label: Language.get('txt218'), ...ifSet(address?.city) },
    { id: 'buildingname', label: Language.get('txt104'), ...ifSet(address?.buildingname) },
  ];
  return (
    <View style={{ gap: 15 }}>
      <Headings heading={Language.get('txt795')} />
      <Preview formName="PCRTestsBookingDetails" items={items} order={layout} />
    </View>
  );
}
