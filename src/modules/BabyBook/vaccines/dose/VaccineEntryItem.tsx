import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { DoseStatuses, type VaccineEntry } from '@/modules/healthRecords/vaccines/types';
import type { Doctor } from '@/modules/queueTokens/types';

import type { SortMode } from '../constants';
import { getAnalyticsName, getDoseText, getStatusText, getStatusTextClass, statusEventNames } from './doseTexts';
import { VaccineStatusCircle } from './VaccineStatusCircle';

export type DoseRowProps = { sortMode: SortMode; doctor?: Doctor; onOpen: (vaccineEntry: VaccineEntry) => void };

/**
 * A row of the vaccine history, with the status of one dose. If a doctor has entered the dose, also shows the doctor's
 * picture.
 */
export function VaccineEntryItem(props: DoseRowProps & { vaccineEntry: VaccineEntry }) {
  const { vaccineEntry, sortMode, doctor, onOpen } = props;
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  const isMarkedByDoctor = !vaccineEntry.isEditable;
  const statusByParent = vaccineEntry.status ?? DoseStatuses.notTaken;
  const status = isMarkedByDoctor ? DoseStatuses.taken : statusByParent;
  const doseText = sortMode === 'date' ? getDoseText(vaccineEntry, sortMode) : '';

  function getAnalyticsType() {
    if (isMarkedByDoctor) return 'doctor';
    return status === DoseStatuses.notTaken ? 'empty' : 'user';
  }

  function handlePress() {
    onOpen(vaccineEntry);
    babyBookEventLogger('vaccine_tap', {
      ...generateAnalyticsBabyParams(),
      name: getAnalyticsName(vaccineEntry, sortMode),
      status: statusEventNames[status],
      type: getAnalyticsType(),
    });
  }

  return (
    <View style={styles.row}>
      <Touchable onPress={handlePress} style={styles.texts}>
        <Text xClass="Body2">{vaccineEntry.label}</Text>
        <DoseLine doseText={doseText} statusText={getStatusText(vaccineEntry)} />
      </Touchable>
      <Touchable {...accessibleGroupProps} onPress={() => onOpen(vaccineEntry)} style={styles.icons}>
        {isMarkedByDoctor && <DoctorAvatar size="smaller" avatar_url={doctor?.profile_url} />}
        <VaccineStatusCircle status={status} />
      </Touchable>
    </View>
  );
}

/** A line such as "Dose 2 • Taken: Mar 1, 2026". */
export const DoseLine = ({ doseText, statusText }: { doseText: string; statusText: string }) => (
  <Text xClass={['Body3', getStatusTextClass(statusText)]}>
    {!!doseText && <Text xClass={['Body5', 'gray400']}>{doseText}</Text>}
    {statusText}
  </Text>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  texts: { flex: 1, gap: 2, paddingVertical: 10, paddingLeft: 14 },
  icons: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 14 },
});
