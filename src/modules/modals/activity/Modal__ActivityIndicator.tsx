import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { useTimeout } from '@/core/hooks/timers';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';

/** Covers the screen while its opener works. The opener closes it. */
export function Modal__ActivityIndicator({ route }: ScreenProps<'Modal__ActivityIndicator'>) {
  const navigation = useNavigation();
  const seconds = route.params?.allowExitAfter || 10;
  const [showExit, setShowExit] = useState(false);
  useBackKey(() => {});
  useTimeout(seconds * 1000, () => setShowExit(true));

  return (
    <ModalWrapper label="Please wait" disableBackgroundExit>
      <ActivityIndicator />
      {showExit && (
        <Button
          xClass="btn004Blue"
          title="Exit"
          onlyOnce
          onPress={() => navigation.goBack()}
          style={{ marginTop: 20 }}
        />
      )}
    </ModalWrapper>
  );
}
