/*
 * Defines the two modals that ask the patient to confirm removing a test from a lab request or
 * restoring removed ones. Neither modal changes the lab request itself: the opener passes the data
 * and a callback in `params`, and the callback runs on confirmation. Both share one layout, which
 * runs the callback and then closes the modal.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { useModal } from '@/core/modalStack/contexts';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import type { BreakdownTest } from '../../../express/testItems';
import { TestNameAndPrice, TestRow, testRowStyle } from './TestRow';

type RemoveParams = { testData: BreakdownTest; removeBreakdownTest: () => void };
/**
 * The callback receives the same objects that came in `removedTests`. `TestList` relies on this,
 * because it looks them up by identity.
 */
type RestoreParams = { removedTests: BreakdownTest[]; restoreBreakdownTests: (tests: BreakdownTest[]) => void };

const HPERemoveLabTestBreakdown = ({ modal: { params } }: ModalContentProps<RemoveParams>) => (
  <ConfirmationModal title="Remove this lab test?" buttonTitle="Remove" onConfirm={params.removeBreakdownTest}>
    <TestRow test={params.testData} />
  </ConfirmationModal>
);

function HPERestoreLabTestBreakdown({ modal: { params } }: ModalContentProps<RestoreParams>) {
  const { removedTests, restoreBreakdownTests } = params;
  // All removed tests start out selected, so confirming at once restores everything. The state is
  // set on mount and doesn't follow later changes of `removedTests`.
  const [selectedTests, setSelectedTests] = useState(removedTests);
  const toggleTest = (toggledTest: BreakdownTest) => {
    // Compares objects, not names, so two tests with the same name toggle separately. Each branch
    // builds a new array, since React skips the render if it gets the same one.
    if (selectedTests.includes(toggledTest)) setSelectedTests(selectedTests.filter((test) => test !== toggledTest));
    else setSelectedTests([...selectedTests, toggledTest]);
  };
  // With no test selected, the button is disabled, so the callback never gets an empty list from
  // here.
  return (
    <ConfirmationModal
      title="Restore the following lab tests?"
      buttonTitle="Restore"
      isDisabled={!selectedTests.length}
      onConfirm={() => restoreBreakdownTests(selectedTests)}
    >
      <ScrollView contentContainerStyle={styles.tests}>
        {removedTests.map((test) => (
          <SystemCheckbox
            key={test.brvId ?? test.name}
            value={selectedTests.includes(test)}
            nodeElement={<TestNameAndPrice {...test} />}
            containerStyle={[testRowStyle, styles.checkboxAtEnd]}
            contentContainerStyle={styles.nameAndPrice}
            onPress={() => toggleTest(test)}
          />
        ))}
      </ScrollView>
    </ConfirmationModal>
  );
}

type ConfirmationModalProps = {
  title: string;
  buttonTitle: string;
  isDisabled?: boolean;
  onConfirm: () => void;
  children: ReactNode;
};

/**
 * Cancel closes the modal without calling `onConfirm`, so the selection is dropped.
 */
function ConfirmationModal({ title, buttonTitle, isDisabled, onConfirm, children }: ConfirmationModalProps) {
  const { close } = useModal();
  // `onConfirm` isn't awaited: the modal closes right after the call. If the call throws, the
  // modal stays open.
  const handleConfirm = () => {
    onConfirm();
    close();
  };
  return (
    <ModalPanel>
      <View style={styles.content}>
        <Text role="heading" xClass="Title1">
          {title}
        </Text>
        {children}
        <View style={styles.buttons}>
          <Button xClass="btn004Unselected" title="Cancel" onPress={close} />
          <Button
            xClass={isDisabled ? 'btn004BlueDisabled' : 'btn004Blue'}
            title={buttonTitle}
            disabled={isDisabled}
            onPress={handleConfirm}
          />
        </View>
      </View>
    </ModalPanel>
  );
}

export const removeTestModal: ModalSettings<RemoveParams> = {
  name: 'Modal__HPExpressRemoveLabTestBreakdown',
  component: HPERemoveLabTestBreakdown,
};

export const restoreTestsModal: ModalSettings<RestoreParams> = {
  name: 'Modal__HPExpressRestoreLabTestBreakdown',
  component: HPERestoreLabTestBreakdown,
};

/**
 * `checkboxAtEnd` comes after `testRowStyle` in the style array, so its direction wins and the
 * order of the row is reversed.
 */
const styles = StyleSheet.create({
  content: { flexShrink: 1, gap: 16 },
  tests: { gap: 8 },
  checkboxAtEnd: { flexDirection: 'row-reverse' },
  nameAndPrice: { flex: 1, flexDirection: 'row' },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
});
