import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Dialog } from '@/components/modal/Dialog';
import type { QueuedRouteSource } from '@/core/navigation/queueEntry';
import type { ScreenProps } from '@/core/navigation/Route';

import { useNoRestart } from '../useNoRestart';
import { CallList } from './CallList';
import { SingleCall } from './SingleCall';
import { TestCall } from './TestCall';
import { useCallers } from './useCallers';
import { useRinging, useRingingCalls } from './useRinging';

export function IncomingCallScreen({ route: { params } }: ScreenProps<'Flow__Calls/IncomingCall'>) {
  useNoRestart();
  // A real call finds its screen open already, and takes the test's place.
  const [isTest, setIsTest] = useState(Boolean(params?.testMode));
  if (useRingingCalls().length && isTest) setIsTest(false);
  return (
    <Dialog style={styles.screen}>
      <SafeAreaView style={styles.content}>{isTest ? <TestCall /> : <Calls source={params?._SOURCE} />}</SafeAreaView>
    </Dialog>
  );
}

function Calls({ source }: { source?: QueuedRouteSource | '' }) {
  const { calls, answer, rejectAll } = useRinging(source);
  const [first, second] = calls;
  if (!first) return <ActivityIndicator showLogo={false} color="white" />;
  if (second) return <CallList calls={calls} onRejectAll={rejectAll} />;
  return <Call token={first.token} onAnswer={answer} onDecline={rejectAll} />;
}

function Call({ token, ...actions }: { token?: string; onAnswer(): void; onDecline(): void }) {
  return <SingleCall doctor={useCallers(token).doctorAvatar} {...actions} />;
}

const styles = StyleSheet.create({ screen: { flex: 1 }, content: { flex: 1, justifyContent: 'center' } });
