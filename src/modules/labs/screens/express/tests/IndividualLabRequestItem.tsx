/*
 * Shows one lab request as a card and lets the patient choose which of its tests to keep. The
 * tests are fetched by `uploadid` and written into the form item through `onChange`; from then on
 * the list is drawn from the item, not from the query. Removing a test just sets a flag on it, so
 * the same data can restore it. Both changes go through a modal first, whose callback writes the
 * updated item back.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useModalController } from '@/core/modalStack/contexts';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getLabRequestBreakdown } from '@/modules/orders/labs/service';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { LabRequestCard } from '../../../components/LabRequestCard';
import { RemoveButton } from '../../../components/parts';
import { type BreakdownTest, excludeRemovedTests, type LabRequestItem } from '../../../express/testItems';
import { removeTestModal, restoreTestsModal } from './breakdownModals';
import { TestRow } from './TestRow';

/**
 * `onChange` takes a complete item, not a patch. `PatientHPExpressTests` finds the entry to
 * replace by its key, so an item with a different key would change nothing.
 */
type Props = { item: LabRequestItem; onChange: (item: LabRequestItem) => void; onRemove: () => void };

/** A doctor's lab request, and the tests that the laboratory has found in it. */
export function IndividualLabRequestItem({ item, onChange, onRemove }: Props) {
  const { uploadid = '', token } = item;
  const storedFile = useAppSelector((state) => state.Files.cache.all[uploadid]);
  const { doctor, patient } = useDoctorAndPatient(token);
  const breakdownQuery = useQuery(() => getLabRequestBreakdown(uploadid), [uploadid]);
  const { isLoaded, hasFailed } = breakdownQuery;
  // Add the fetched tests to the form. This happens only once, so tests that the patient removes later stay removed.
  const addFetchedTests = () => onChange({ ...item, labRequestBreakdown: breakdownQuery.value });
  useOnBecomingTrue(isLoaded, addFetchedTests);

  // Later spreads win, so the fields of `item` override those of the stored file. The names use
  // `||`, so an empty name falls through to the next source as well.
  const labRequest = {
    ...storedFile,
    ...item,
    doctorName: doctor?.displayname || doctor?.name || item.doctorName,
    patientName: patient?.displayname || item.patientName,
  };
  return (
    <LabRequestCard labRequest={labRequest} onRemove={onRemove}>
      {!isLoaded && !hasFailed && <ActivityIndicator size="small" />}
      {isLoaded && <TestList item={item} onChange={onChange} />}
      {hasFailed && (
        <Touchable onPress={breakdownQuery.refresh} style={styles.link}>
          <Text xClass={['Body2', 'gray400']}>
            Failed to load tests. <Text xClass={['Body2', 'dodgerBlue']}>Tap to retry.</Text>
          </Text>
        </Touchable>
      )}
    </LabRequestCard>
  );
}

/** The tests in the lab request. The patient can remove tests, and restore them later. */
function TestList({ item, onChange }: Omit<Props, 'onRemove'>) {
  const modals = useModalController();
  const breakdown = item.labRequestBreakdown;
  // The query can be loaded before `onChange` has put the tests into the item, so there may be
  // nothing to draw yet.
  if (!breakdown) return null;
  const removedTests = breakdown.tests.filter(({ removed }) => removed);

  // Matches tests by object identity, so callers must pass objects from this `breakdown`, not
  // copies. With tests A and B, `updateTests([A], { removed: true })` gives a new A with the flag
  // and the same B, in the same order.
  const updateTests = (changedTests: BreakdownTest[], changes: { removed: true | undefined }) => {
    const tests = breakdown.tests.map((test) => (changedTests.includes(test) ? { ...test, ...changes } : test));
    onChange({ ...item, labRequestBreakdown: { ...breakdown, tests } });
  };
  // Nothing changes until the patient confirms; the modal gets the update as a callback.
  const confirmRemoval = (test: BreakdownTest) => {
    const removeBreakdownTest = () => updateTests([test], { removed: true });
    modals.push(removeTestModal, { params: { testData: test, removeBreakdownTest } });
  };
  // Undefined clears the flag, so a restored test returns to its old position in the list.
  const openRemovedTests = () => {
    const restoreBreakdownTests = (tests: BreakdownTest[]) => updateTests(tests, { removed: undefined });
    modals.push(restoreTestsModal, { params: { removedTests, restoreBreakdownTests } });
  };

  return (
    <View style={styles.tests}>
      {excludeRemovedTests(breakdown.tests).map((test) => (
        <TestRow key={test.brvId ?? test.name} test={test}>
          <RemoveButton contentName={test.name} onRemove={() => confirmRemoval(test)} />
        </TestRow>
      ))}
      {removedTests.length > 0 && (
        <Touchable onPress={openRemovedTests} style={styles.link}>
          <RestoreIcon />
          <Text xClass={['Label2', 'gray400']}>Restore removed tests</Text>
        </Touchable>
      )}
    </View>
  );
}

/**
 * Hidden from screen readers, because the text beside it already names the action.
 */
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
