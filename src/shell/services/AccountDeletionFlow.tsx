import type { ReactNode } from 'react';

import { BusyScreen } from '@/components/busy/BusyScreen';
import { Button } from '@/components/buttons/Button';
import { CentredScreen } from '@/components/layout/CentredScreen';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';

import { useAccountDeletion } from './useAccountDeletion';

const failureMessages = {
  rejected: 'Your account could not be deleted',
  unconfirmed: 'We couldn’t confirm that your account was deleted',
};

/**
 * Replaces the whole app while the account is being deleted. After a failure, shows the error until the patient presses
 * "Ok".
 */
export function AccountDeletionFlow({ children }: { children: ReactNode }) {
  const { status, dismissFailure } = useAccountDeletion();
  if (status === 'idle') return children;
  if (status === 'deleting') return <BusyScreen>Deleting your account...</BusyScreen>;
  return (
    <CentredScreen>
      <ProblemNote message={failureMessages[status]} advice="Please try again later" />
      <Button xClass="btn004Blue" title="Ok" onPress={dismissFailure} />
    </CentredScreen>
  );
}
