import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { time24to12 } from '@/core/dates/durations';
import { dayDateShortHandFormat, timeFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { namesCombiner } from '@/core/text';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { doctorNameCreator } from '@/modules/queueTokens/doctorName';
import { useRecordPeople } from '@/modules/queueTokens/useRecordPeople';

import { appointmentState } from './appointmentState';

export function AppointmentRow({ record }: { record: AppointmentRecord }) {
  const { patient } = useRecordPeople(record.token);
  const [state, color] = appointmentState[record.status ?? 'voided'] ?? ['', 'gray400'];
  const { date, appointmentdate, starttime, preferredtime = '' } = record;
  const hour = toPhil(starttime, timeFormat) || time24to12(preferredtime);
  const day = toPhil(date || appointmentdate, dayDateShortHandFormat);
  const isOnline = record.virtualconsult || record.virtual;

  return (
    <View style={styles.row}>
      <Text xClass="Body2">{record.displayname || doctorNameCreator(record.doctorname)}</Text>
      <Text xClass={['Body3', 'gray400']}>{patient?.name ?? namesCombiner([record.firstname, record.lastname])}</Text>
      <Text xClass="Body3">{[day, hour].filter(Boolean).join(' • ')}</Text>
      <Text xClass="Body3">{isOnline ? 'Online Consultation' : record.clinicname}</Text>
      <Text xClass={['Body5', color]}>{state}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: Theme.Spacing.TINY, paddingVertical: Theme.Spacing.MEDIUM },
});
