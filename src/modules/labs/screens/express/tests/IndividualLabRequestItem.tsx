import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useModalController } from '@/core/modalStack/contexts';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getLabRequestBreakdown } from '@/modules/orders/labs/service';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { LabRequestCard } from '../../../components/LabRequestCard';
import { RemoveButton } from '../../../components/parts';
import { type BreakdownTest, keptTests, type RequestItem } from '../../../express/testItems';
import { removeTestModal, restoreTestsModal } from './breakdownModals';
import { TestRow } from './TestRow';

type Props = { itemObj: RequestItem; onChange: (item: RequestItem) => void; onRemove: () => void };

/** A doctor's request with the tests that the laboratory reads in it. */
export function IndividualLabRequestItem({ itemObj, onChange, onRemove }: Props) {
  const { uploadid = '', token } = itemObj;
  const cached = useAppSelector((state) => state.Files.cache.all[uploadid]);
  const { doctor, patient } = useDoctorAndPatient(token);
  const { value, isLoaded, hasFailed, refresh } = useRead(() => getLabRequestBreakdown(uploadid), [uploadid]);
  useOnBecomingTrue(isLoaded, () => onChange({ ...itemObj, labRequestBreakdown: value }));

  const request = {
    ...cached,
    ...itemObj,
    doctorName: doctor?.displayname || doctor?.name || itemObj.doctorName,
    patientName: patient?.displayname || itemObj.patientName,
  };
  return (
    <LabRequestCard request={request} onRemove={onRemove}>
      {!isLoaded && !hasFailed && <ActivityIndicator size="small" />}
      {isLoaded && <Breakdown {...{ itemObj, onChange }} />}
      {hasFailed && (
        <Touchable onPress={refresh} style={styles.link}>
          <Text xClass={['Body2', 'gray400']}>
            Failed to load tests. <Text xClass={['Body2', 'dodgerBlue']}>Tap to retry.</Text>
          </Text>
        </Touchable>
      )}
    </LabRequestCard>
  );
}

function Breakdown({ itemObj, onChange }: Omit<Props, 'onRemove'>) {
  const modals = useModalController();
  const breakdown = itemObj.labRequestBreakdown;
  if (!breakdown) return null;
  const removedTests = breakdown.tests.filter(({ removed }) => removed);

  const mark = (some: BreakdownTest[], removed?: true) => {
    const tests = breakdown.tests.map((test) => (some.includes(test) ? { ...test, removed } : test));
    onChange({ ...itemObj, labRequestBreakdown: { ...breakdown, tests } });
  };
  const onRemoveBreakdownTest = (testData: BreakdownTest) =>
    modals.push(removeTestModal, { params: { testData, removeBreakdownTest: () => mark([testData], true) } });
  const onRestoreBreakdownTests = () =>
    modals.push(restoreTestsModal, { params: { removedTests, restoreBreakdownTests: (tests) => mark(tests) } });

  return (
    <View style={styles.tests}>
      {keptTests(breakdown.tests).map((test) => (
        <TestRow key={test.brvId ?? test.name} test={test}>
          <RemoveButton what={test.name} onRemove={() => onRemoveBreakdownTest(test)} />
        </TestRow>
      ))}
      {removedTests.length > 0 && (
        <Touchable onPress={onRestoreBreakdownTests} style={styles.link}>
          <RestoreIcon />
          <Text xClass={['Label2', 'gray400']}>Restore removed tests</Text>
        </Touchable>
      )}
    </View>
  );
}

const RestoreIcon = () => (
  <Svg aria-hidden width={24} height={24} viewBox="0 0 24 24" fill="none" stroke="#7B8185" strokeWidth={1.5}>
    <Path
      d="M4 7h16M9 7V4h6v3M6 7l1 13h10l1-13M12 17v-6m-2.5 2.5L12 11l2.5 2.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);

const styles = StyleSheet.create({
  tests: { gap: 8 },
  link: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, minHeight: 36 },
});
