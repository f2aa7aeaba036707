import type { ReactNode } from 'react';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { openMyDoctors, openTab } from '@/core/navigation/openTab';
import { PairProfileSeparatedCard } from '@/modules/queueTokens/components/PairProfileSeparatedCard';
import { Language } from '@/texts/Language';

import { RESULT_CLAIM_COMMON } from '../../constants';
import type { Refusal } from './useClaim';

type Props = { token?: string; refusal?: Refusal; isSending: boolean; onRetry: () => void };

const goBack = <Button xClass="btn004Unselected" title="Go back" onPress={() => openTab()} />;

/** How far the claim has come, or why it went no further. */
export function ClaimStatus({ token, refusal, isSending, onRetry }: Props) {
  if (!token) return <Stage heading="Profile not found.">{goBack}</Stage>;
  if (refusal?.result === RESULT_CLAIM_COMMON.TOKEN_CLAIMED) {
    return (
      <Stage heading={Language.get('txt596')}>
        <PairProfileSeparatedCard token={token} />
        <Button xClass="btn004Blue" title="View your doctors" onPress={openMyDoctors} />
      </Stage>
    );
  }
  if (refusal) {
    return (
      <Stage heading="Failed to verify profile">
        <ProblemNote {...refusal} onRetry={refusal.result ? undefined : onRetry} />
        {goBack}
      </Stage>
    );
  }
  return (
    <>
      <ActivityIndicator size="large" />
      {isSending ? (
        <Stage heading="Processing..." />
      ) : (
        <Stage heading="Verifying Profile...">
          <Button xClass="btn004Blue" title="Retry" onPress={onRetry} />
        </Stage>
      )}
    </>
  );
}

const Stage = ({ heading, children }: { heading: string; children?: ReactNode }) => (
  <>
    <Text role="heading" aria-level={1} xClass={['Title1', 'textCenter']}>
      {heading}
    </Text>
    {children}
  </>
);
