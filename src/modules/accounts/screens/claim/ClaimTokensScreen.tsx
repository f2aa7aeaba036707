import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { useTimeout } from '@/core/hooks/timers';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { ClaimStatus } from './ClaimStatus';
import type { ClaimParams } from './types';
import { useClaim } from './useClaim';

type Props = ScreenProps<'Flow__Accounts/ClaimTokens'>;

const captchaDelayMs = 500;

/** Lets the patient add a patient record to the account. */
export function ClaimTokensScreen({ route: { params = {} } }: Props) {
  // The key resets the screen when the patient opens a link to another patient record.
  return <ClaimContent key={params.token} {...params} />;
}

function ClaimContent(params: ClaimParams) {
  const { token: patientToken, showScreen = true } = params;
  const { claim: claimPatientRecord, problem, isSending } = useClaim(params);
  const canClaim = Boolean(patientToken);
  // `claimPatientRecord` first opens a captcha in front of this screen, so wait until this screen is fully visible.
  useTimeout(captchaDelayMs, claimPatientRecord, canClaim);
  const hasProblemToShow = Boolean(problem);
  const shouldShowContent = showScreen || hasProblemToShow;

  return (
    <PlainScreen topBarType="default" ready={shouldShowContent} scrollProps={{ contentContainerStyle: styles.content }}>
      <ClaimStatus token={patientToken} problem={problem} isSending={isSending} onRetry={claimPatientRecord} />
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, justifyContent: 'center', gap: Theme.Spacing.BASE, padding: Theme.Spacing.LARGE },
});
