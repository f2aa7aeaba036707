import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useTimer } from '@/core/hooks/useTimer';
import { logCrash } from '@/core/logging/logging';
import { showError } from '@/core/snackbar/showMessage';

import { copyAndTell } from '../copyAndTell';
import { LOGCRASH_TAGS } from './constants';
import { type ExternalAppName, externalApps } from './externalApps';
import type { ShareData } from './types';

/** Long enough to see that the message was copied; quick presses share once. */
const shareDelay = 200;

function errorLogger(failure: unknown) {
  logCrash(LOGCRASH_TAGS.ERROR, '')(failure);
  showError('Failed to share');
}

/** Copies the message, since not every app takes one, and then hands it to the app. */
export function ExternalAppLink({ externalApp, extraData }: { externalApp: ExternalAppName; extraData: ShareData }) {
  const { Icon, color, share } = externalApps[externalApp];
  const timer = useTimer();
  const press = () => {
    const text = extraData.message || extraData.url;
    if (!text) return;
    void copyAndTell(text, 'Successfully copied to clipboard!');
    timer.start(shareDelay, () => void share(extraData).catch(errorLogger));
  };
  return (
    <Touchable onPress={press} style={styles.button}>
      <View style={[styles.circle, { backgroundColor: color }]}>
        <Icon aria-hidden width={26} height={26} color="white" />
      </View>
      <Text xClass={['Body5', 'gray400', 'textCenter']} style={styles.name}>
        {externalApp}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center' },
  circle: { width: 50, height: 50, borderRadius: 25, alignItems: 'center', justifyContent: 'center' },
  name: { marginTop: 4, fontSize: 12 },
});
