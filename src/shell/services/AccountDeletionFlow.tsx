import type { ReactNode } from 'react';

import { BusyScreen } from '@/components/busy/BusyScreen';
import { Button } from '@/components/buttons/Button';
import { CentredScreen } from '@/components/layout/CentredScreen';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';

import { useAccountDeletion } from './useAccountDeletion';

const messages = {
  refused: 'Your account could not be deleted',
  unanswered: 'We couldn’t confirm that your account was deleted',
};

/** Stands in place of the whole app while the account is being deleted, and until a failure has been read. */
export function AccountDeletionFlow({ children }: { children: ReactNode }) {
  const { state, close } = useAccountDeletion();
  if (state === 'idle') return children;
  if (state === 'deleting') return <BusyScreen>Deleting your account...</BusyScreen>;
  return (
    <CentredScreen>
      <ProblemNote message={messages[state]} advice="Please try again later" />
      <Button xClass="btn004Blue" title="Ok" onPress={close} />
    </CentredScreen>
  );
}
