import type { ReactNode } from 'react';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { openMyDoctors, openTab } from '@/core/navigation/openTab';
import { PairProfileSeparatedCard } from '@/modules/queueTokens/components/PairProfileSeparatedCard';
import { Language } from '@/texts/Language';

import { RESULT_CLAIM_COMMON } from '../../constants';
import type { ClaimProblem } from './useClaim';

type Props = { token?: string; problem?: ClaimProblem; isSending: boolean; onRetry: () => void };

const backButton = <Button xClass="btn004Unselected" title="Go back" onPress={() => openTab()} />;

/** Shows the progress of a claim, or why the patient record can't be claimed. */
export function ClaimStatus({ token, problem, isSending, onRetry }: Props) {
  if (!token) return <StatusText heading="Profile not found.">{backButton}</StatusText>;
  if (problem?.result === RESULT_CLAIM_COMMON.TOKEN_CLAIMED) {
    return (
      <StatusText heading={Language.get('txt596')}>
        <PairProfileSeparatedCard token={token} />
        <Button xClass="btn004Blue" title="View your doctors" onPress={openMyDoctors} />
      </StatusText>
    );
  }
  if (problem) {
    // Another attempt can only succeed if there is no `result`, or if it is FAILED, which is 0.
    const canRetry = !problem.result;
    return (
      <StatusText heading="Failed to verify profile">
        <ProblemNote {...problem} onRetry={canRetry ? onRetry : undefined} />
        {backButton}
      </StatusText>
    );
  }
  return (
    <>
      <ActivityIndicator size="large" />
      {isSending ? (
        <StatusText heading="Processing..." />
      ) : (
        <StatusText heading="Verifying Profile...">
          <Button xClass="btn004Blue" title="Retry" onPress={onRetry} />
        </StatusText>
      )}
    </>
  );
}

const StatusText = ({ heading, children }: { heading: string; children?: ReactNode }) => (
  <>
    <Text role="heading" aria-level={1} xClass={['Title1', 'textCenter']}>
      {heading}
    </Text>
    {children}
  </>
);
