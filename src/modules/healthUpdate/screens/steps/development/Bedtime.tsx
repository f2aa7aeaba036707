import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { toInstant } from '@/core/dates/instants';
import { timeFormat } from '@/core/dates/patterns';

import { useHealthForm, useHealthFormPatient, useQuestionnaire, useWhenShown } from '../../../answers/useHealthForm';
import { FieldDropdown } from '../../controls/FieldDropdown';
import { Heading } from '../../controls/layout';

const halfHours = Array.from({ length: 48 }, (_, place) => toInstant(place * 30 * 60_000).format(timeFormat));

/** Once round the clock: from midnight, or from half an hour after the given time. */
export function getTimeOptions(start?: string): string[] {
  const first = halfHours.indexOf(start ?? '') + 1;
  return [...halfHours.slice(first), ...halfHours.slice(0, first)];
}

const known = (time?: string | null) => halfHours.find((label) => label === time);

export function Bedtime({ isAsked }: { isAsked: boolean }) {
  const { questionIDs } = useQuestionnaire();
  const { patientFirstname } = useHealthFormPatient();
  const sleep = useHealthForm(questionIDs.bedtimeStart);
  const wakeUp = useHealthForm(questionIDs.bedtimeEnd);
  useWhenShown(() => known(wakeUp.answer) || wakeUp.setAnswer(null));
  if (!isAsked) return null;

  function setSleep(time: string) {
    if (time === sleep.answer) return;
    sleep.setAnswer(time);
    // Also when the step is left meanwhile.
    setTimeout(() => wakeUp.setAnswer(null), 300);
  }
  return (
    <>
      <Heading title={`What is ${patientFirstname}'s bedtime?`} />
      <View style={styles.columns}>
        <Time caption="Sleep" title={sleep.questionLabel} time={known(sleep.answer)} onChange={setSleep} />
        <Time
          caption="Wake up"
          title={wakeUp.questionLabel}
          time={known(wakeUp.answer)}
          after={known(sleep.answer)}
          onChange={wakeUp.setAnswer}
        />
      </View>
    </>
  );
}

type TimeProps = { caption: string; title: string; time?: string; after?: string; onChange: (time: string) => void };

function Time({ caption, title, time, after, onChange }: TimeProps) {
  const shown = time ?? 'Select Time';
  return (
    <View style={styles.column}>
      <Text xClass={['Label1', 'gray400']}>{caption}</Text>
      <FieldDropdown
        label={`${caption}: ${shown}`}
        headerTitle={title}
        options={getTimeOptions(after)}
        onItemSelected={onChange}
      >
        <Text xClass="Body1" style={!time && styles.placeholder}>
          {shown}
        </Text>
      </FieldDropdown>
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: 16 },
  column: { flex: 1, gap: 4 },
  placeholder: { color: '#A4A4A4' },
});
