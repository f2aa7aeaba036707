import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { useTimeout } from '@/core/hooks/timers';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { ClaimStatus } from './ClaimStatus';
import type { ClaimParams } from './types';
import { useClaim } from './useClaim';

type Props = ScreenProps<'Flow__Accounts/ClaimTokens'>;

/** Time for the screen to come in before the captcha opens over it. */
const delay = 500;

/** Adds a clinic's record of a patient to the account. */
export function ClaimTokensScreen({ route: { params = {} } }: Props) {
  // A link may bring another record while this screen is open.
  return <Claim key={params.token} {...params} />;
}

function Claim(params: ClaimParams) {
  const { token, showScreen = true } = params;
  const { claim, refusal, isSending } = useClaim(params);
  useTimeout(delay, claim, Boolean(token));

  return (
    <PlainScreen
      topBarType="default"
      ready={showScreen || Boolean(refusal)}
      scrollProps={{ contentContainerStyle: styles.content }}
    >
      <ClaimStatus token={token} refusal={refusal} isSending={isSending} onRetry={claim} />
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, justifyContent: 'center', gap: Theme.Spacing.BASE, padding: Theme.Spacing.LARGE },
});
