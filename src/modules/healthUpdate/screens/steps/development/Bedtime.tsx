import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { toInstant } from '@/core/dates/instants';
import { timeFormat } from '@/core/dates/patterns';

import {
  useHealthForm,
  useHealthFormPatient,
  useQuestionnaire,
  useUpdateAnswerOnMount,
} from '../../../answers/useHealthForm';
import { FieldDropdown } from '../../controls/FieldDropdown';
import { Heading } from '../../controls/layout';

const halfHourMs = 30 * 60_000;
/** From "12:00 AM" to "11:30 PM". */
const halfHours = Array.from({ length: 48 }, (_, index) => toInstant(index * halfHourMs).format(timeFormat));

/** Returns a full day of times in steps of 30 minutes, starting after `startAfter`. */
export function getTimeOptions(startAfter?: string): string[] {
  const firstIndex = startAfter ? halfHours.indexOf(startAfter) + 1 : 0;
  return [...halfHours.slice(firstIndex), ...halfHours.slice(0, firstIndex)];
}

const findTimeOption = (savedTime?: string | null) => halfHours.find((timeOption) => timeOption === savedTime);

const clearWakeUpDelayMs = 300;

export function Bedtime({ isVisible }: { isVisible: boolean }) {
  const { questionIDs } = useQuestionnaire();
  const { patientFirstname } = useHealthFormPatient();
  const sleepQuestion = useHealthForm(questionIDs.bedtimeStart);
  const wakeUpQuestion = useHealthForm(questionIDs.bedtimeEnd);
  const sleepTime = findTimeOption(sleepQuestion.answer);
  const wakeUpTime = findTimeOption(wakeUpQuestion.answer);
  useUpdateAnswerOnMount(() => {
    if (!wakeUpTime) wakeUpQuestion.setAnswer(null);
  });
  if (!isVisible) return null;

  function handleSleepTimeChange(newTime: string) {
    if (newTime === sleepQuestion.answer) return;
    sleepQuestion.setAnswer(newTime);
    // Don't cancel this timer on unmount, because the old wake-up time must always be cleared.
    setTimeout(() => wakeUpQuestion.setAnswer(null), clearWakeUpDelayMs);
  }
  return (
    <>
      <Heading title={`What is ${patientFirstname}'s bedtime?`} />
      <View style={styles.columns}>
        <TimeField
          caption="Sleep"
          sheetTitle={sleepQuestion.questionLabel}
          time={sleepTime}
          onChange={handleSleepTimeChange}
        />
        <TimeField
          caption="Wake up"
          sheetTitle={wakeUpQuestion.questionLabel}
          time={wakeUpTime}
          optionsStartAfter={sleepTime}
          onChange={wakeUpQuestion.setAnswer}
        />
      </View>
    </>
  );
}

type TimeFieldProps = {
  caption: string;
  sheetTitle: string;
  time?: string;
  optionsStartAfter?: string;
  onChange: (time: string) => void;
};

function TimeField({ caption, sheetTitle, time, optionsStartAfter, onChange }: TimeFieldProps) {
  const timeText = time ?? 'Select Time';
  return (
    <View style={styles.column}>
      <Text xClass={['Label1', 'gray400']}>{caption}</Text>
      <FieldDropdown
        label={`${caption}: ${timeText}`}
        headerTitle={sheetTitle}
        options={getTimeOptions(optionsStartAfter)}
        onItemSelected={onChange}
      >
        <Text xClass="Body1" style={!time && styles.placeholder}>
          {timeText}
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
