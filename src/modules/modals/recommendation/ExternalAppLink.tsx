import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useTimer } from '@/core/hooks/useTimer';
import { logCrash } from '@/core/logging/logging';
import { showError } from '@/core/snackbar/showMessage';

import { copyWithSuccessMessage } from '../copyWithSuccessMessage';
import { LOGCRASH_TAGS } from './constants';
import { type ExternalAppName, externalApps } from './externalApps';
import type { ShareData } from './types';

/**
 * The delay between pressing the button and sharing the recommendation. A second press restarts the delay, so a double
 * press shares the recommendation only once.
 */
const shareDelayMs = 200;

function handleShareError(failure: unknown) {
  logCrash(LOGCRASH_TAGS.ERROR, '')(failure);
  showError('Failed to share');
}

type Props = { externalApp: ExternalAppName; extraData: ShareData };

/**
 * A button that shares a recommendation with another app. Also copies the message, so that the patient can paste it in
 * an app that doesn't accept shared messages.
 */
export function ExternalAppLink({ externalApp, extraData: recommendation }: Props) {
  const { Icon, color, share } = externalApps[externalApp];
  const shareTimer = useTimer();
  const copyAndShare = () => {
    const copiedText = recommendation.message || recommendation.url;
    if (!copiedText) return;
    void copyWithSuccessMessage(copiedText, 'Successfully copied to clipboard!');
    // The delay lets the patient see the message about the copied text before `externalApp` opens.
    shareTimer.start(shareDelayMs, () => void share(recommendation).catch(handleShareError));
  };
  return (
    <Touchable onPress={copyAndShare} style={styles.button}>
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
