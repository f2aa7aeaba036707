import type { ReactNode } from 'react';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { CentredScreen } from '@/components/layout/CentredScreen';
import { Text } from '@/components/text/StyledText';
import { useUpdateState } from '@/platform/releases/updates';
import type { UpdateState } from '@/platform/releases/updates.types';

/** Shows how far a newer app has loaded while that holds up this one. */
export function UpdateGate({ children }: { children: ReactNode }) {
  const update = useUpdateState();
  return update ? <Updating {...update} /> : children;
}

function Updating({ status, progress }: UpdateState) {
  return (
    <CentredScreen>
      <ActivityIndicator size="large" />
      {status === 'UPDATING' && <Text xClass="bold">Please wait...</Text>}
      {progress > 0 && <Text>{Math.round(progress * 100)}%</Text>}
    </CentredScreen>
  );
}
