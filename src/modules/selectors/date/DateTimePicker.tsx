import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Text } from '@/components/text/StyledText';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { FlashCalendar } from '../calendar/FlashCalendar';
import { useDatePicker } from './useDatePicker';

/**
 * A screen with a calendar. The settings for a feature, such as booking an appointment, can add fields below the
 * calendar, for example to select the time.
 */
export function Screen__DateTimePicker({ route: { params } }: ScreenProps<'Flow__Selectors/DateTimePicker'>) {
  const { title, sectionTitle__date: heading = 'Preferred Date' } = params;
  const { ready, selectedDay, calendarRules, featureSettings, canConfirm, selectDay, confirm } = useDatePicker(params);

  const confirmButton = (
    <BottomButton
      onlyPrimary
      primaryTitle={featureSettings.buttonTitle ?? 'Confirm Date'}
      primaryDisabled={!canConfirm}
      onPressPrimary={confirm}
    />
  );
  return (
    <PlainScreen ready={ready} title={title || 'Pick a Date and Time'} lastComponent={confirmButton}>
      <View style={params.customBodyStyle ?? styles.body}>
        {!!heading && (
          <Text role="heading" xClass="Title1" {...params.customTextProps}>
            {heading}
          </Text>
        )}
        <View style={styles.calendar}>
          <FlashCalendar {...calendarRules} selectedDate={selectedDay} onPress={selectDay} />
        </View>
        {featureSettings.endComponent?.(selectedDay)}
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  body: { paddingTop: 30, paddingBottom: 70, paddingHorizontal: 20 },
  calendar: { marginTop: 20, marginHorizontal: 20 },
});
