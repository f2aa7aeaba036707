import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Text } from '@/components/text/StyledText';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { FlashCalendar } from '../calendar/FlashCalendar';
import { useDatePicker } from './useDatePicker';

/** A day from the calendar, and whatever its modifier asks beside it. */
export function Screen__DateTimePicker({ route: { params } }: ScreenProps<'Flow__Selectors/DateTimePicker'>) {
  const { title, sectionTitle__date: heading = 'Preferred Date' } = params;
  const { ready, day, rules, modifier, canConfirm, changeDate, confirm } = useDatePicker(params);

  const button = (
    <BottomButton
      onlyPrimary
      primaryTitle={modifier.buttonTitle ?? 'Confirm Date'}
      primaryDisabled={!canConfirm}
      onPressPrimary={confirm}
    />
  );
  return (
    <PlainScreen ready={ready} title={title || 'Pick a Date and Time'} lastComponent={button}>
      <View style={params.customBodyStyle ?? styles.body}>
        {!!heading && (
          <Text role="heading" xClass="Title1" {...params.customTextProps}>
            {heading}
          </Text>
        )}
        <View style={styles.calendar}>
          <FlashCalendar {...rules} selectedDate={day} onPress={changeDate} />
        </View>
        {modifier.endComponent?.(day)}
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  body: { paddingTop: 30, paddingBottom: 70, paddingHorizontal: 20 },
  calendar: { marginTop: 20, marginHorizontal: 20 },
});
