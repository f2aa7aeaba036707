import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { time24to12 } from '@/core/dates/durations';
import { dayDateShortHandFormat, timeFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useAppSelector } from '@/core/store/useAppSelector';
import { namesCombiner } from '@/core/text';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { doctorNameCreator } from '@/modules/queueTokens/doctorName';

import { appointmentState } from './appointmentState';

export function AppointmentRow({ record }: { record: AppointmentRecord }) {
  const patient = usePatientName(record);
  const [state, color] = appointmentState[record.status ?? 'voided'] ?? ['', 'gray400'];
  const { date, appointmentdate, starttime, preferredtime = '' } = record;
  const hour = toPhil(starttime, timeFormat) || time24to12(preferredtime);
  const day = toPhil(date || appointmentdate, dayDateShortHandFormat);
  const isOnline = record.virtualconsult || record.virtual;

  return (
    <View style={styles.row}>
      <Text xClass="Body2">{record.displayname || doctorNameCreator(record.doctorname)}</Text>
      <Text xClass={['Body3', 'gray400']}>{patient}</Text>
      <Text xClass="Body3">{[day, hour].filter(Boolean).join(' • ')}</Text>
      <Text xClass="Body3">{isOnline ? 'Online Consultation' : record.clinicname}</Text>
      <Text xClass={['Body5', color]}>{state}</Text>
    </View>
  );
}

const usePatientName = ({ token = '', firstname, lastname }: AppointmentRecord) =>
  useAppSelector(({ DoctorPatientsList: { data, patients } }) => patients[data[token]?.patient ?? '']?.name) ??
  namesCombiner([firstname, lastname]);

const styles = StyleSheet.create({
  row: { gap: Theme.Spacing.TINY, paddingVertical: Theme.Spacing.MEDIUM },
});
