import { type ReactNode, type RefObject, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { useHasElapsed, useInterval, useTimeout } from '@/core/hooks/timers';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

/** In milliseconds: how long what lies below waits out of sight, and how long the cards wait for each other. */
const [patience, longest] = [3000, 15_000];

/** Whoever has just touched the page may be about to press something. */
const moment = 1000;

/** That of a notice and a consultation. */
const usualHeight = 301;

type Props = { gap: number; touchedAt: RefObject<number>; children: ReactNode };

/**
 * Where the patient's own cards stand. After a sign-in they show all at once, and it keeps room for them until then, so
 * that nothing moves away under the finger: at first the whole page, with a slow connection then that of the usual
 * cards. Where fewer come, that room closes as soon as nobody touches the page.
 */
export function PersonalSection({ gap, touchedAt, children }: Props) {
  const { height } = useWindowDimensions();
  const hasAccount = useAppSelector(({ Account }) => Boolean(Account.details.firstname));
  const hasRecords = useAppSelector(({ Account }) => Account.details.tokens.length > 0);
  // Once a coming consultation stands, others come beside it, and nothing moves for them.
  const hasAll = AppointmentData.useValue(
    ({ ready, failure, data }) => ready || Boolean(failure) || data.now.length + data.future.length > 0,
  );
  const [room, setRoom] = useState<'page' | 'cards' | 'none'>(hasAccount ? 'none' : 'page');
  const isSlow = useHasElapsed(patience, room !== 'none');
  const isLate = useHasElapsed(longest, room !== 'none');
  const isWaiting = room !== 'none' && !isLate && !hasAll && (hasRecords || !hasAccount);
  const canClose = room === 'cards' && hasAll;

  if (room === 'page' && isWaiting && isSlow && hasAccount) setRoom('cards');
  if (room === 'page' && !isWaiting) setRoom('none');
  const close = () => Date.now() - touchedAt.current > moment && setRoom('none');
  useTimeout(0, close, canClose);
  useInterval(moment, close, canClose);

  const minHeight = room === 'page' ? height : usualHeight;
  const open = { minHeight: room === 'none' ? 0 : minHeight + gap, marginBottom: -gap };
  return (
    <View style={isWaiting ? [styles.waiting, { minHeight }] : open}>
      <View style={isWaiting ? styles.hidden : { gap }}>
        {children}
        {/* Brings a gap after the last card, which the margin takes back. Without a card there is neither. */}
        <View />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { borderRadius: 10, backgroundColor: Theme.Colors.brand.gray10 },
  hidden: { display: 'none' },
});
