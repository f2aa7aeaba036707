import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { useTimeout } from '@/core/hooks/timers';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';

const defaultExitDelaySeconds = 10;

/**
 * Covers the app with a spinner while a task is running. The code that starts the task opens and closes this modal. If
 * the task takes too long, the patient can close the modal.
 */
export function Modal__ActivityIndicator({ route }: ScreenProps<'Modal__ActivityIndicator'>) {
  const navigation = useNavigation();
  const exitDelaySeconds = route.params?.allowExitAfter || defaultExitDelaySeconds;
  const [canExit, setCanExit] = useState(false);
  const ignoreBackKey = () => {};
  useBackKey(ignoreBackKey);
  useTimeout(exitDelaySeconds * 1000, () => setCanExit(true));

  return (
    <ModalWrapper label="Please wait" disableBackgroundExit>
      <ActivityIndicator />
      {canExit && (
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
