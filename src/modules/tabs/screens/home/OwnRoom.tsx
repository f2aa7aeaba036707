import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

/**
 * Where the patient's own cards stand. After a sign-in it keeps room for them until they have come, so that what lies
 * below doesn't move away under the finger.
 */
export function OwnRoom({ gap, children }: { gap: number; children: ReactNode }) {
  const [isWaiting, setIsWaiting] = useState(() => !store.getState().Account.details.firstname);
  const isNew = useAppSelector(({ Account: { details } }) => Boolean(details.firstname) && !details.tokens.length);
  const isKnown = AppointmentData.useValue(({ ready, failure }) => ready || Boolean(failure));
  if (isWaiting && (isKnown || isNew)) setIsWaiting(false);
  return <View style={isWaiting ? [styles.kept, { gap }] : styles.gone}>{children}</View>;
}

const styles = StyleSheet.create({
  // As tall as a notice and a consultation.
  kept: { minHeight: 301, borderRadius: 10, backgroundColor: Theme.Colors.brand.gray10 },
  gone: { display: 'contents' },
});
