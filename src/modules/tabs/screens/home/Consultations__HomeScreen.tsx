import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { keyExtractor } from '@/modules/appointments/keyExtractor';

import { AppointmentRow } from '../appointments/AppointmentRow';
import { AppointmentsStatus } from '../appointments/AppointmentsStatus';
import { useAppointmentGroups } from '../appointments/useAppointmentGroups';

/** Of each group; the Doctors tab has them all. */
const most = 3;

// COMING: Consultations__HomeScreen with its cards, in place of this plain list
export function Consultations__HomeScreen() {
  return (
    <>
      <AppointmentsStatus tellsOfNone={false} />
      {useAppointmentGroups().map(({ title, data }) => (
        <View key={title}>
          <Text role="heading" xClass="Title3">
            {title}
          </Text>
          {data.slice(0, most).map((record, index) => (
            <AppointmentRow key={keyExtractor(record, index)} record={record} />
          ))}
        </View>
      ))}
    </>
  );
}
