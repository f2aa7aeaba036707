import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { getCurrentTime } from '@/core/clock';
import { millisToDHMS } from '@/core/dates/durations';
import { toInstant } from '@/core/dates/instants';

type Props = {
  targetDate?: string;
  /** With it the numbers turn red in the second half. */
  startDate?: string;
  hideWhenDone?: boolean;
  type?: 'small' | 'normal';
  containerStyle?: StyleProp<ViewStyle>;
};

const leftUntil = (target?: string) => (target ? Math.max(0, toInstant(target).diff(getCurrentTime()) || 0) : 0);

/** The days, hours, minutes and seconds up to a deadline. */
export function CountdownTimer({ targetDate, startDate, hideWhenDone = true, type, containerStyle }: Props) {
  const [millis, setMillis] = useState(() => leftUntil(targetDate));
  useEffect(() => {
    const tick = () => {
      const left = leftUntil(targetDate);
      setMillis(left);
      if (!left) clearInterval(timer);
    };
    const timer = setInterval(tick, 1000);
    tick();
    return () => clearInterval(timer);
  }, [targetDate]);
  if (!millis && hideWhenDone) return null;

  const isSmall = type === 'small';
  const isUrgent = !!startDate && millis < toInstant(targetDate).diff(toInstant(startDate)) / 2;
  const { days, hours, minutes, seconds } = millisToDHMS(millis);
  return (
    <View role="timer" style={[styles.row, containerStyle]}>
      {Object.entries({ Days: days, Hours: hours, Mins: minutes, Secs: seconds }).map(([unit, count]) => (
        <ShadowPanel key={unit} style={[styles.box, isSmall && styles.smallBox]}>
          <Text
            xClass={['bold', millis ? isUrgent && 'crimson' : 'gray200']}
            style={isSmall ? styles.small : styles.large}
          >
            {count}
          </Text>
          <Text xClass={[isSmall ? 'Label1' : 'Body1', millis ? 'gray400' : 'gray200', 'textCenter']}>{unit}</Text>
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
  large: { fontSize: 24, lineHeight: 31.65 },
  small: { fontSize: 18, lineHeight: 23.74 },
});
