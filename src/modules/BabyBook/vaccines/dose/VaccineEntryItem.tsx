import { StyleSheet, View } from 'react-native';

import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { DoseStatuses, type VaccineEntry } from '@/modules/healthRecords/vaccines/types';
import type { Doctor } from '@/modules/queueTokens/types';

import type { SortMode } from '../constants';
import { getAnalyticsName, getDoseText, getStatusColor, getStatusText, statusEventNames } from './doseTexts';
import { VaccineStatusCircle } from './VaccineStatusCircle';

export type DoseRowProps = { mode: SortMode; doctor?: Doctor; onOpen: (entry: VaccineEntry) => void };

export function VaccineEntryItem({ entry, mode, doctor, onOpen }: DoseRowProps & { entry: VaccineEntry }) {
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  const isLocked = !entry.isEditable;
  const status = isLocked ? DoseStatuses.taken : (entry.status ?? DoseStatuses.notTaken);

  function tap() {
    onOpen(entry);
    babyBookEventLogger('vaccine_tap', {
      ...generateAnalyticsBabyParams(),
      name: getAnalyticsName(entry, mode),
      status: statusEventNames[status],
      type: isLocked ? 'doctor' : status ? 'user' : 'empty',
    });
  }

  return (
    <View style={styles.row}>
      <Touchable onPress={tap} style={styles.texts}>
        <Text xClass="Body2">{entry.label}</Text>
        <DoseLine dose={mode === 'date' ? getDoseText(entry, mode) : ''} status={getStatusText(entry)} />
      </Touchable>
      <Touchable {...pressableGroupProps} onPress={() => onOpen(entry)} style={styles.marks}>
        {isLocked && <DoctorAvatar size="smaller" avatar_url={doctor?.profile_url} />}
        <VaccineStatusCircle status={status} />
      </Touchable>
    </View>
  );
}

export const DoseLine = ({ dose, status }: { dose: string; status: string }) => (
  <Text xClass={['Body3', getStatusColor(status)]}>
    {!!dose && <Text xClass={['Body5', 'gray400']}>{dose}</Text>}
    {status}
  </Text>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  texts: { flex: 1, gap: 2, paddingVertical: 10, paddingLeft: 14 },
  marks: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 14 },
});
