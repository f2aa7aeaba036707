/*
 * Decides what the incoming-call route shows: the test call, a spinner, a list of several calls or
 * one ringing call. Real calls and their handlers come from `useIncomingCalls` and are passed
 * down, while the test call runs on its own.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Dialog } from '@/components/modal/Dialog';
import type { ScreenProps } from '@/core/navigation/Route';

import { usePreventRestartForUpdate } from '../usePreventRestartForUpdate';
import { CallList } from './CallList';
import { RingingCall } from './RingingCall';
import { TestCall } from './TestCall';
import { useCallAvatars } from './useCallAvatars';
import { useIncomingCalls, useRingingCalls } from './useIncomingCalls';

export function IncomingCallScreen({ route: { params } }: ScreenProps<'Flow__Calls/IncomingCall'>) {
  usePreventRestartForUpdate();
  const [isTestCall, setIsTestCall] = useState(Boolean(params?.testMode));
  const hasRealCall = useRingingCalls().length > 0;
  // Setting state during render makes React render again before the test call reaches the screen.
  // The flag never returns to true, so the test doesn't come back after the real call ends.
  if (isTestCall && hasRealCall) setIsTestCall(false);
  return (
    <Dialog style={styles.screen}>
      <SafeAreaView style={styles.content}>{isTestCall ? <TestCall /> : <IncomingCalls />}</SafeAreaView>
    </Dialog>
  );
}

function IncomingCalls() {
  const { calls, answer, rejectAll } = useIncomingCalls();
  const [firstCall] = calls;
  // Without calls, an effect in `useIncomingCalls` closes the screen, and the spinner fills the
  // time until then.
  if (!firstCall) return <ActivityIndicator showLogo={false} color="white" />;
  if (calls.length > 1) return <CallList calls={calls} onRejectAll={rejectAll} />;
  return <DoctorCall recordToken={firstCall.token} onAnswer={answer} onDecline={rejectAll} />;
}

type DoctorCallProps = { recordToken?: string; onAnswer(): void; onDecline(): void };

/**
 * A separate component, because `useCallAvatars` couldn't be called after the early returns of
 * `IncomingCalls`.
 */
function DoctorCall({ recordToken, onAnswer, onDecline }: DoctorCallProps) {
  const { doctorAvatar } = useCallAvatars(recordToken);
  return <RingingCall doctor={doctorAvatar} onAnswer={onAnswer} onDecline={onDecline} />;
}

const styles = StyleSheet.create({ screen: { flex: 1 }, content: { flex: 1, justifyContent: 'center' } });
