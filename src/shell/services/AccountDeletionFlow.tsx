import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';

import { useAccountDeletion } from './useAccountDeletion';

/** Stands in place of the whole app while the account is being deleted, and until a failure has been read. */
export function AccountDeletionFlow({ children }: { children: ReactNode }) {
  const { state, close } = useAccountDeletion();
  if (state === 'idle') return children;
  return (
    <View style={styles.screen}>
      {state === 'failed' ? (
        <>
          <View role="alert" style={styles.message}>
            <Text xClass="Title3">Your account could not be deleted</Text>
            <Text>Please try again later</Text>
          </View>
          <Button xClass="btn004Blue" title="Ok" onPress={close} />
        </>
      ) : (
        <ActivityLoaderScreen>
          <Text role="status" style={styles.progress}>
            Deleting your account...
          </Text>
        </ActivityLoaderScreen>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Theme.Spacing.LARGE,
    backgroundColor: Theme.Colors.brand.white,
  },
  progress: { marginTop: Theme.Spacing.SMALL },
  message: { alignItems: 'center', gap: Theme.Spacing.SMALL },
});
