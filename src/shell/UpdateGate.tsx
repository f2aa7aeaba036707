import type { ReactNode } from 'react';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { CentredScreen } from '@/components/layout/CentredScreen';
import { Text } from '@/components/text/StyledText';
import { useUpdateState } from '@/platform/releases/updates';
import type { UpdateState } from '@/platform/releases/updates.types';

/** Replaces the app with a progress screen during an update. */
export function UpdateGate({ children }: { children: ReactNode }) {
  const updateState = useUpdateState();
  return updateState ? <UpdateProgress {...updateState} /> : children;
}

function UpdateProgress({ status, progress }: UpdateState) {
  const percentage = Math.round(progress * 100);
  return (
    <CentredScreen>
      <ActivityIndicator size="large" />
      {status === 'UPDATING' && <Text xClass="bold">Please wait...</Text>}
      {progress > 0 && <Text>{percentage}%</Text>}
    </CentredScreen>
  );
}
