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

/** Shows the progress of a claim (adding a patient record to the account), or why the record can't be claimed. */
export function ClaimStatus({ token, problem, isSending, onRetry }: Props) {
  if (!token) return <StatusSection heading="Profile not found.">{backButton}</StatusSection>;
  if (problem?.result === RESULT_CLAIM_COMMON.TOKEN_CLAIMED) {
    return (
      <StatusSection heading={Language.get('txt596')}>
        <PairProfileSeparatedCard token={token} />
        <Button xClass="btn004Blue" title="View your doctors" onPress={openMyDoctors} />
      </StatusSection>
    );
  }
  if (problem) {
    // Another attempt can only succeed if the `result` is missing or FAILED, which is 0.
    const canRetry = !problem.result;
    return (
      <StatusSection heading="Failed to verify profile">
        <ProblemNote {...problem} onRetry={canRetry ? onRetry : undefined} />
        {backButton}
      </StatusSection>
    );
  }
  return (
    <>
      <ActivityIndicator size="large" />
      {isSending ? (
        <StatusSection heading="Processing..." />
      ) : (
        <StatusSection heading="Verifying Profile...">
          <Button xClass="btn004Blue" title="Retry" onPress={onRetry} />
        </StatusSection>
      )}
    </>
  );
}

const StatusSection = ({ heading, children }: { heading: string; children?: ReactNode }) => (
  <>
    <Text role="heading" aria-level={1} xClass={['Title1', 'textCenter']}>
      {heading}
    </Text>
    {children}
  </>
);
