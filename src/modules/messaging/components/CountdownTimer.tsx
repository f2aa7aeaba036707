import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { getCurrentTime } from '@/core/clock';
import { millisToDHMS } from '@/core/dates/durations';
import { toInstant } from '@/core/dates/instants';

type Props = {
  targetDate?: string;
  /** If set, the numbers turn red when less than half of the time from `startDate` to `targetDate` is left. */
  startDate?: string;
  hideWhenDone?: boolean;
  type?: 'small' | 'normal';
  containerStyle?: StyleProp<ViewStyle>;
};

function getRemainingMs(targetDate?: string): number {
  if (!targetDate) return 0;
  const remainingMs = toInstant(targetDate).diff(getCurrentTime()) || 0;
  return Math.max(0, remainingMs);
}

export function CountdownTimer({ targetDate, startDate, hideWhenDone = true, type, containerStyle }: Props) {
  const [remainingMs, setRemainingMs] = useState(() => getRemainingMs(targetDate));
  useEffect(() => {
    const updateRemainingMs = () => {
      const newRemainingMs = getRemainingMs(targetDate);
      setRemainingMs(newRemainingMs);
      if (!newRemainingMs) clearInterval(timer);
    };
    const timer = setInterval(updateRemainingMs, 1000);
    updateRemainingMs();
    return () => clearInterval(timer);
  }, [targetDate]);

  const isDone = !remainingMs;
  if (isDone && hideWhenDone) return null;

  const isSmall = type === 'small';
  const isUrgent = !!startDate && remainingMs < toInstant(targetDate).diff(toInstant(startDate)) / 2;
  const numberColor = isUrgent ? 'crimson' : undefined;
  const { days, hours, minutes, seconds } = millisToDHMS(remainingMs);
  return (
    <View role="timer" style={[styles.row, containerStyle]}>
      {Object.entries({ Days: days, Hours: hours, Mins: minutes, Secs: seconds }).map(([unit, count]) => (
        <ShadowPanel key={unit} style={[styles.box, isSmall && styles.smallBox]}>
          <Text
            xClass={['bold', isDone ? 'gray200' : numberColor]}
            style={isSmall ? styles.smallNumber : styles.largeNumber}
          >
            {count}
          </Text>
          <Text xClass={[isSmall ? 'Label1' : 'Body1', isDone ? 'gray200' : 'gray400', 'textCenter']}>{unit}</Text>
        </ShadowPanel>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', flexDirection: 'row', gap: 10 },
  box: {
    flex: 1,
    aspectRatio: 1,
    maxHeight: 72.5,
    padding: 0,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  smallBox: { minWidth: 47, borderRadius: 5 },
  largeNumber: { fontSize: 24, lineHeight: 31.65 },
  smallNumber: { fontSize: 18, lineHeight: 23.74 },
});
