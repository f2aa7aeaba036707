import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { useModal } from '@/core/modalStack/contexts';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import type { BreakdownTest } from '../../../express/testItems';
import { TestRow, TestWords, testFrame } from './TestRow';

type RemoveParams = { testData: BreakdownTest; removeBreakdownTest: () => void };
type RestoreParams = { removedTests: BreakdownTest[]; restoreBreakdownTests: (tests: BreakdownTest[]) => void };

const HPERemoveLabTestBreakdown = ({ modal: { params } }: ModalContentProps<RemoveParams>) => (
  <Question title="Remove this lab test?" action="Remove" onConfirm={params.removeBreakdownTest}>
    <TestRow test={params.testData} />
  </Question>
);

function HPERestoreLabTestBreakdown({ modal: { params } }: ModalContentProps<RestoreParams>) {
  const [ticked, setTicked] = useState(params.removedTests);
  const onToggleItem = (test: BreakdownTest) =>
    setTicked(ticked.includes(test) ? ticked.filter((other) => other !== test) : [...ticked, test]);
  return (
    <Question
      title="Restore the following lab tests?"
      action="Restore"
      disabled={!ticked.length}
      onConfirm={() => params.restoreBreakdownTests(ticked)}
    >
      <ScrollView contentContainerStyle={styles.tests}>
        {params.removedTests.map((test) => (
          <SystemCheckbox
            key={test.brvId ?? test.name}
            value={ticked.includes(test)}
            nodeElement={<TestWords {...test} />}
            containerStyle={[testFrame, styles.boxLast]}
            contentContainerStyle={styles.words}
            onPress={() => onToggleItem(test)}
          />
        ))}
      </ScrollView>
    </Question>
  );
}

type QuestionProps = { title: string; action: string; disabled?: boolean; onConfirm: () => void; children: ReactNode };

function Question({ title, action, disabled, onConfirm, children }: QuestionProps) {
  const { close } = useModal();
  const confirm = () => {
    onConfirm();
    close();
  };
  return (
    <ModalPanel>
      <View style={styles.question}>
        <Text role="heading" xClass="Title1">
          {title}
        </Text>
        {children}
        <View style={styles.buttons}>
          <Button xClass="btn004Unselected" title="Cancel" onPress={close} />
          <Button
            xClass={disabled ? 'btn004BlueDisabled' : 'btn004Blue'}
            title={action}
            disabled={disabled}
            onPress={confirm}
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

const styles = StyleSheet.create({
  question: { flexShrink: 1, gap: 16 },
  tests: { gap: 8 },
  boxLast: { flexDirection: 'row-reverse' },
  words: { flex: 1, flexDirection: 'row' },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
});
