import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { logPress } from '@/core/logging/logging';
import { Language } from '@/texts/Language';

export type CodeStatusProps = {
  errorMessage?: string;
  /** The props from `useErrorAria` that connect the error message with the code input. */
  errorAriaProps?: object;
  advice?: string;
  /** Set if the request that checks the code has failed. */
  onRetryCodeCheck?: () => void;
  /** Set if the response to a registration was lost, because the account may already exist. */
  onSignInInstead?: () => void;
  onResend?: () => void;
  hasResendOption?: boolean;
  isResending?: boolean;
  secondsUntilResend: number;
  analyticsID?: string;
};

/** Shows what is wrong with the entered code, and when the patient can request another code. */
export function CodeStatus({
  errorMessage,
  errorAriaProps,
  advice,
  onRetryCodeCheck,
  onSignInInstead,
  hasResendOption,
  secondsUntilResend,
  ...resendProps
}: CodeStatusProps) {
  return (
    <View style={{ gap: 10 }}>
      {!!errorMessage && (
        <Text role="alert" {...errorAriaProps} xClass={['Body1', 'crimson']}>
          {errorMessage}
        </Text>
      )}
      {!!advice && <Text xClass={['Body3', 'gray400']}>{advice}</Text>}
      {onRetryCodeCheck && (
        <Button xClass="btn004Blue" title="Try again" style={styles.button} onPress={onRetryCodeCheck} />
      )}
      {onSignInInstead && (
        <Button xClass="btn004Blue" title="Sign in" style={styles.button} onPress={onSignInInstead} />
      )}
      {hasResendOption && secondsUntilResend > 0 && Language.get('txt342', { numbers: [secondsUntilResend] })}
      {hasResendOption && secondsUntilResend === 0 && <ResendLink {...resendProps} />}
    </View>
  );
}

function ResendLink({ onResend, isResending, analyticsID }: Partial<CodeStatusProps>) {
  const handlePress = () => {
    logPress(analyticsID);
    onResend?.();
  };
  return (
    <View style={styles.row}>
      <Text xClass={['Body1', 'gray400']}>{Language.get('txt377')} </Text>
      <Touchable role="link" disabled={isResending} onPress={handlePress} style={styles.link}>
        <Text xClass={['Hyperlink1', 'dodgerBlue']}>{Language.get('txt598')}</Text>
      </Touchable>
      {isResending && <ActivityIndicator showLogo={false} size="small" style={styles.spinner} />}
    </View>
  );
}

const styles = StyleSheet.create({
  button: { alignSelf: 'flex-start' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  link: { height: 20, paddingTop: 2, justifyContent: 'center' },
  spinner: { marginStart: 10 },
});
