/*
 * Shows today's time slots as a grid of radio buttons and returns the confirmed one to the screen
 * that opened the selector. The route params supply the range, the title and an earlier choice. A
 * press only changes local state, and the result is sent when the patient confirms.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomBar, BottomBarHeight } from '@/components/bottom/BottomBar';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { withTimezoneNote } from '@/core/dates/philippineTime';
import { useTimer } from '@/core/hooks/useTimer';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { returnSelectorResult } from '../returnSelectorResult';
import { ScreenNames } from '../routeNames';
import { createTimeSlots, type TimeSlot } from './createTimeSlots';

const contentDelayMs = 150;

/** A screen on which the patient selects a time of the current day. */
export function TimePicker({ route: { params } }: ScreenProps<'Flow__Selectors/TimePicker'>) {
  const [ready, setReady] = useState(false);
  const timer = useTimer();
  // Until this delay has passed, `ready` is false, so no slot is marked and the confirm button
  // stays disabled.
  useEffect(() => timer.start(contentDelayMs, () => setReady(true)), [timer]);

  // `withLast` adds a slot at `maxTime` itself. From 9:00 to 10:00 with the default interval, this
  // gives ceil(61 / 30) = 3 slots: 9:00, 9:30 and 10:00. Without it, 10:00 would be missing.
  const timeSlots = useMemo(() => createTimeSlots(params, { withLast: true }), [params]);
  // The param only sets the initial choice. Later presses replace it here and leave the params
  // unchanged.
  const [chosenTime, setChosenTime] = useState(params.selectedTime);
  // The time from the route params can be from another day.
  const isAvailable = timeSlots.some(({ value }) => value === chosenTime?.value);
  // A choice that matches no current slot counts as none, so an outdated time can't be confirmed.
  const selectedTime = ready && isAvailable ? chosenTime : undefined;

  const confirmBar = (
    <BottomBar relative>
      <View style={styles.buttonBackground}>
        <Button
          title="Confirm Time"
          xClass={selectedTime ? undefined : 'disabled'}
          disabled={!selectedTime}
          onPress={() => returnSelectorResult(params, ScreenNames.TimePicker, { selectedTime })}
        />
      </View>
    </BottomBar>
  );
  // An empty title also falls back to the default, because of `||`.
  const title = withTimezoneNote(params.title || 'Choose time');
  return (
    <PlainScreen ready={ready} lastComponent={confirmBar}>
      <Text role="heading" xClass="_headerBold" style={styles.heading}>
        {title}
      </Text>
      <View role="radiogroup" aria-label={title} style={styles.grid}>
        {timeSlots.map((timeSlot) => (
          <TimeItem
            key={timeSlot.value}
            timeSlot={timeSlot}
            isSelected={timeSlot.value === selectedTime?.value}
            onPress={setChosenTime}
          />
        ))}
      </View>
    </PlainScreen>
  );
}

type TimeItemProps = { timeSlot: TimeSlot; isSelected: boolean; onPress: (timeSlot: TimeSlot) => void };

/**
 * Keeps no state of its own: a press passes the whole slot up, and the new choice comes back as
 * `isSelected`.
 */
const TimeItem = ({ timeSlot, isSelected, onPress }: TimeItemProps) => (
  <View style={styles.cell}>
    <Button
      role="radio"
      aria-checked={isSelected}
      title={timeSlot.text}
      xClass={isSelected ? ['flex', 'noMinWidth'] : ['grey', 'flex', 'noMinWidth', 'dark']}
      style={styles.timeButton}
      onPress={() => onPress(timeSlot)}
    />
  </View>
);

/**
 * Cells of 33.33% make three columns.
 */
const styles = StyleSheet.create({
  heading: { marginHorizontal: 20, marginVertical: 15 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 15, paddingBottom: BottomBarHeight },
  cell: { flexDirection: 'row', width: '33.33%', padding: 5 },
  // Hides the time slots behind the button, because a disabled button is half transparent.
  buttonBackground: { borderRadius: 150, backgroundColor: 'white' },
  timeButton: { paddingHorizontal: 0 },
});
