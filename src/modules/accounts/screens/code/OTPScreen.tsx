import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { useBackKey } from '@/core/hooks/useBackKey';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Language } from '@/texts/Language';

import { AnalyticsID, codeLength, DurationInSeconds } from '../../components/code/constants';
import { OTP, type OTPRef } from '../../components/code/OTP';
import type { OTPParams, PendingCode } from './modifiers/BaseModifier';
import { usePendingCode } from './usePendingCode';
import { useResend } from './useResend';
import { useTypedCode } from './useTypedCode';
import { useWayOut } from './useWayOut';

type Props = ScreenProps<'OTPScreen'>;

const analyticsIDs = { OTPIn: AnalyticsID.OTP_OTPIn, resend: AnalyticsID.OTP_ResendLink };

/** Takes every one-time code. What it is for, and what follows, is the matter of its flow (see `modifiers.ts`). */
export function OTPScreen({ route: { params = {} } }: Props) {
  const { ready, pending } = usePendingCode(params);
  // A registration may go on as a claim: the screen then begins anew.
  return ready && <CodeScreen key={params.type} params={params} pending={pending} />;
}

function CodeScreen({ params, pending }: { params: OTPParams; pending?: PendingCode }) {
  const { goBack, canExit, onwards } = useWayOut({ backTo: params.backTo, backBeforeSignIn: pending?.backTo });
  const { typeCode, mayBeReplaced, leadToSignIn, isChecking, screenState, ...typed } = useTypedCode(
    pending,
    onwards,
    params,
  );
  const entry = useRef<OTPRef>(null);
  // A check takes the entry away, and its countdown with it.
  const [sentAt, setSentAt] = useState(Date.now);
  const secondsLeft = typed.isSpent ? 0 : Math.max(0, DurationInSeconds - Math.floor((Date.now() - sentAt) / 1000));
  const onSent = () => {
    typeCode('');
    mayBeReplaced.current = false;
    setSentAt(Date.now());
    entry.current?.createTimer(DurationInSeconds);
    entry.current?.focus();
  };
  const onLost = () => {
    mayBeReplaced.current = true;
  };
  const { resend, isResending } = useResend(pending, { onSent, onLost, onRefused: leadToSignIn });
  useBackKey(goBack);
  usePreventLeaving(isChecking);

  const isAccepted = screenState === 'success' || screenState === 'postProcess';

  return (
    <PlainScreen
      onPress={goBack}
      scrollProps={{ contentContainerStyle: styles.content }}
      lastComponent={
        canExit && <BottomButton onlyPrimary primaryTitle={Language.get('txt748')} onPressPrimary={goBack} />
      }
    >
      {isChecking || isAccepted ? (
        <View role="status" style={styles.busy}>
          <ActivityIndicator size={100} />
          {isAccepted && <Text xClass={['Body1', 'textCenter']}>{pending?.successMessage}</Text>}
        </View>
      ) : (
        <View style={styles.entry}>
          <OTP
            ref={entry}
            value={typed.code}
            onChangeText={(code) => typeCode(code, isResending)}
            charLength={codeLength}
            durationInSeconds={secondsLeft}
            verificationType={pending?.OTPVerificationType}
            text={pending?.partialText ?? ''}
            errorMessage={typed.errorMessage}
            note={typed.note}
            onRetry={typed.retry}
            onSignIn={typed.canSignIn ? goBack : undefined}
            onResend={resend}
            isResending={isResending}
            analyticsIDObj={analyticsIDs}
          />
        </View>
      )}
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, marginHorizontal: 20 },
  busy: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20 },
  entry: { paddingTop: 10 },
});
