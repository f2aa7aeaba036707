import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Dialog } from '@/components/modal/Dialog';
import type { QueuedRouteSource } from '@/core/navigation/queuedRoute';
import type { ScreenProps } from '@/core/navigation/Route';

import { usePreventRestartForUpdate } from '../usePreventRestartForUpdate';
import { CallList } from './CallList';
import { RingingCall } from './RingingCall';
import { TestCall } from './TestCall';
import { useCallAvatars } from './useCallAvatars';
import { useIncomingCalls, useRingingCalls } from './useIncomingCalls';

export function IncomingCallScreen({ route: { params } }: ScreenProps<'Flow__Calls/IncomingCall'>) {
  const { testMode, _SOURCE: navigationQueueKey } = params ?? {};
  usePreventRestartForUpdate();
  const [isTestCall, setIsTestCall] = useState(Boolean(testMode));
  const hasRealCall = useRingingCalls().length > 0;
  if (isTestCall && hasRealCall) setIsTestCall(false);
  return (
    <Dialog style={styles.screen}>
      <SafeAreaView style={styles.content}>
        {isTestCall ? <TestCall /> : <IncomingCalls navigationQueueKey={navigationQueueKey} />}
      </SafeAreaView>
    </Dialog>
  );
}

function IncomingCalls({ navigationQueueKey }: { navigationQueueKey?: QueuedRouteSource | '' }) {
  const { calls, answer, rejectAll } = useIncomingCalls(navigationQueueKey);
  const [firstCall] = calls;
  if (!firstCall) return <ActivityIndicator showLogo={false} color="white" />;
  if (calls.length > 1) return <CallList calls={calls} onRejectAll={rejectAll} />;
  return <DoctorCall recordToken={firstCall.token} onAnswer={answer} onDecline={rejectAll} />;
}

type DoctorCallProps = { recordToken?: string; onAnswer(): void; onDecline(): void };

function DoctorCall({ recordToken, onAnswer, onDecline }: DoctorCallProps) {
  const { doctorAvatar } = useCallAvatars(recordToken);
  return <RingingCall doctor={doctorAvatar} onAnswer={onAnswer} onDecline={onDecline} />;
}

const styles = StyleSheet.create({ screen: { flex: 1 }, content: { flex: 1, justifyContent: 'center' } });
