/*
 * Lets the patient copy the URL of a file or hand it to another app. The viewer passes its sources
 * and the key of the one on display, and the menu takes its URL from there. With `skipRemoteURL`,
 * the copy action is left out, and opening first fetches a new URL from the params. Both actions
 * use a URL only if `isWebURL` accepts it.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { SafeAreaBottom } from '@/components/buttons/SafeAreaBottom';
import { Touchable } from '@/components/buttons/Touchable';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalBottomContainer } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { LinkingOpen } from '@/core/links';
import type { ScreenProps } from '@/core/navigation/Route';
import { retryWithTimeout } from '@/core/reading/retry';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { isWebURL } from '@/core/urls';
import { fetchFileURL } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { copyText } from '@/platform/sharing/clipboard';

const showOpenError = () => showError('Failed to open');

function openExternally(url: string, tagMessage: string) {
  if (isWebURL(url)) {
    LinkingOpen({ url, tagMessage, unsupportedFunc: showOpenError, genericErrorFunc: showOpenError });
  } else {
    showOpenError();
  }
}

/** A menu with two actions for the file in the viewer: copy its URL, or open it in another app. */
export function Modal__FileDownloader({ route: { params = {} } }: ScreenProps<'Modal__FileDownloader'>) {
  const navigation = useNavigation();
  const { sources, sourceType, skipRemoteURL } = params;
  const shownURL = sources?.[sourceType ?? '']?.uri ?? '';
  // Without a `sourceType` there is no file to act on, so the modal closes itself. Navigation is a
  // side effect and can't run during rendering.
  useEffect(() => {
    if (!sourceType) navigation.goBack();
  }, [sourceType, navigation]);

  const copyURL = async () => {
    if (!isWebURL(shownURL)) return;
    const isCopied = await copyText(shownURL);
    if (isCopied) showSuccess('URL Copied');
  };
  const openShownURL = () => openExternally(shownURL, 'FileDownloader - openWeb2');
  const [openNewURL, isFetchingURL] = useAsyncAction(async () => {
    // A failed fetch becomes `undefined`, so the next line falls back to the URL in the params.
    const newURL = await retryWithTimeout(() => fetchFileURL(params)).catch(() => undefined);
    // The fetch can end after the patient has left the menu. The focus check then prevents another
    // app from opening unexpectedly.
    if (navigation.isFocused()) openExternally(newURL ?? params.url ?? '', 'FileDownloader - openWeb');
  });

  // This return must stay below the hooks, because React needs the same hooks to run in each
  // render.
  if (!sourceType) return null;
  return (
    <ModalWrapper label="Share file">
      <View style={modalBottomContainer}>
        <SnackbarConsumer position="top">
          <View style={styles.rows}>
            {!skipRemoteURL && <Row label="Copy URL" onPress={copyURL} />}
            <Row label="Open Externally" isBusy={isFetchingURL} onPress={skipRemoteURL ? openNewURL : openShownURL} />
          </View>
          <SafeAreaBottom />
        </SnackbarConsumer>
      </View>
    </ModalWrapper>
  );
}

const Row = ({ label, isBusy, onPress }: { label: string; isBusy?: boolean; onPress: () => void }) => (
  <Touchable aria-busy={isBusy} onPress={onPress} style={styles.row}>
    <Text xClass="Body1">{label}</Text>
    {isBusy && <ActivityIndicator showLogo={false} size="small" />}
  </Touchable>
);

const styles = StyleSheet.create({
  rows: { paddingVertical: 10 },
  row: {
    height: 52,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
