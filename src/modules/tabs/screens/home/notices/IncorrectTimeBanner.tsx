import Clock from '@tabler/icons/outline/clock-hour-3.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { waitForInteractions } from '@/core/hooks/runAfterInteractions';
import { useQuery } from '@/core/reading/useQuery';
import { getServerTime } from '@/core/serverTime';
import { EMPTY_VALUES } from '@/core/values';
import { openSettings } from '@/platform/device/permissions';

const hourMs = 3_600_000;

const fetchServerTime = () => waitForInteractions().then(getServerTime);

/** Shown if the phone's clock is wrong by an hour or more. */
export function IncorrectTimeBanner() {
  const { value: serverClock } = useQuery(fetchServerTime, [], { refetchOnFocus: true });
  const clockDifferenceMs = serverClock?.delta ?? 0;
  const isClockCorrect = Math.abs(clockDifferenceMs) < hourMs;
  if (isClockCorrect) return null;
  return (
    <Touchable onPress={() => openSettings().catch(EMPTY_VALUES.emptyFunction)} style={styles.box}>
      <View style={styles.texts}>
        <Text xClass={['Title1', 'whiteColor']}>Ensure that your device's date and time are set correctly.</Text>
        <Text xClass="whiteColor">Press here to go to settings.</Text>
      </View>
      <Clock aria-hidden width={36} height={36} color="white" />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 36,
    marginBottom: 20,
    padding: 16,
    borderRadius: 8,
    backgroundColor: 'black',
  },
  texts: { flex: 1, gap: 4 },
});
