import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { logPress } from '@/core/logging/logging';
import { Language } from '@/texts/Language';

export type CodeStatusProps = {
  errorMessage?: string;
  /** Ties the error to the code's field. */
  errorTie?: object;
  /** What to do about it, or to know of the request that sent the code. */
  note?: string;
  /** Sends the same code once more, after a failure. */
  onRetry?: () => void;
  /** Leads to the sign-in, which may be all that is left to do. */
  onSignIn?: () => void;
  /** Asks for another code. */
  onResend?: () => void;
  /** False where there is none to ask for. */
  hasResendOption?: boolean;
  isResending?: boolean;
  /** How long the last code may still take to come. */
  seconds: number;
  /** Under which name a press is counted. */
  analyticsID?: string;
};

/** What is wrong with the code, and when another one can be had. */
export function CodeStatus({
  errorMessage,
  errorTie,
  note,
  onRetry,
  onSignIn,
  hasResendOption,
  seconds,
  ...link
}: CodeStatusProps) {
  return (
    <View style={{ gap: 10 }}>
      {!!errorMessage && (
        <Text role="alert" {...errorTie} xClass={['Body1', 'crimson']}>
          {errorMessage}
        </Text>
      )}
      {!!note && <Text xClass={['Body3', 'gray400']}>{note}</Text>}
      {onRetry && <Button xClass="btn004Blue" title="Try again" style={styles.retry} onPress={onRetry} />}
      {onSignIn && <Button xClass="btn004Blue" title="Sign in" style={styles.retry} onPress={onSignIn} />}
      {hasResendOption && (seconds ? Language.get('txt342', { numbers: [seconds] }) : <Resend {...link} />)}
    </View>
  );
}

function Resend({ onResend, isResending, analyticsID }: Partial<CodeStatusProps>) {
  const press = () => {
    logPress(analyticsID);
    onResend?.();
  };
  return (
    <View style={styles.row}>
      <Text xClass={['Body1', 'gray400']}>{Language.get('txt377')} </Text>
      <Touchable role="link" disabled={isResending} onPress={press} style={styles.link}>
        <Text xClass={['Hyperlink1', 'dodgerBlue']}>{Language.get('txt598')}</Text>
      </Touchable>
      {isResending && <ActivityIndicator showLogo={false} size="small" style={styles.busy} />}
    </View>
  );
}

const styles = StyleSheet.create({
  retry: { alignSelf: 'flex-start' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  // On one line with the words before it, which stand in a taller one.
  link: { height: 20, paddingTop: 2, justifyContent: 'center' },
  busy: { marginStart: 10 },
});
