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

/** A time of today, from a grid. */
export function TimePicker({ route: { params } }: ScreenProps<'Flow__Selectors/TimePicker'>) {
  const [ready, setReady] = useState(false);
  const timer = useTimer();
  useEffect(() => timer.start(150, () => setReady(true)), [timer]);

  const hours = useMemo(() => createTimeSlots(params, { withLast: true }), [params]);
  const [chosen, setChosen] = useState(params.selectedTime);
  const selectedTime = ready && hours.some(({ value }) => value === chosen?.value) ? chosen : undefined;

  const bar = (
    <BottomBar relative>
      <View style={styles.backing}>
        <Button
          title="Confirm Time"
          xClass={selectedTime ? undefined : 'disabled'}
          disabled={!selectedTime}
          onPress={() => returnSelectorResult(params, ScreenNames.TimePicker, { selectedTime })}
        />
      </View>
    </BottomBar>
  );
  const title = withTimezoneNote(params.title || 'Choose time');
  return (
    <PlainScreen ready={ready} lastComponent={bar}>
      <Text role="heading" xClass="_headerBold" style={styles.heading}>
        {title}
      </Text>
      <View role="radiogroup" aria-label={title} style={styles.grid}>
        {hours.map((item) => (
          <TimeItem key={item.value} item={item} selected={item.value === selectedTime?.value} onPress={setChosen} />
        ))}
      </View>
    </PlainScreen>
  );
}

type TimeItemProps = { item: TimeSlot; selected: boolean; onPress: (item: TimeSlot) => void };

const TimeItem = ({ item, selected, onPress }: TimeItemProps) => (
  <View style={styles.cell}>
    <Button
      role="radio"
      aria-checked={selected}
      title={item.text}
      xClass={selected ? ['flex', 'noMinWidth'] : ['grey', 'flex', 'noMinWidth', 'dark']}
      style={styles.slot}
      onPress={() => onPress(item)}
    />
  </View>
);

const styles = StyleSheet.create({
  heading: { marginHorizontal: 20, marginVertical: 15 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 15, paddingBottom: BottomBarHeight },
  cell: { flexDirection: 'row', width: '33.33%', padding: 5 },
  // A disabled button is translucent, and the grid lies beneath it.
  backing: { borderRadius: 150, backgroundColor: 'white' },
  slot: { paddingHorizontal: 0 },
});
