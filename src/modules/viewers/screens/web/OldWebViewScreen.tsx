/*
 * Takes a page from the route params, as an address or as ready HTML, and shows it in a `WebPage`
 * inside the app. A loader lies over the page until it first loads. The toolbar drives the page
 * through a shared ref and opens an action sheet that passes the address on. The header button
 * leaves through `leavePage`, while a missing page or an exit message from the page leaves through
 * `useGoBackWhenEmpty`.
 */
import ChevronLeft from '@tabler/icons/outline/chevron-left.svg';
import ChevronRight from '@tabler/icons/outline/chevron-right.svg';
import Clipboard from '@tabler/icons/outline/clipboard.svg';
import ExternalLink from '@tabler/icons/outline/external-link.svg';
import Reload from '@tabler/icons/outline/reload.svg';
import Share from '@tabler/icons/outline/share-2.svg';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import { LinkingOpen } from '@/core/links';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { isWebURL } from '@/core/urls';
import { _onShouldStartLoadWithRequest, createWebErrorLogger } from '@/modules/modals/webView/linkRouter';
import { copyText } from '@/platform/sharing/clipboard';
import { WebPage } from '@/platform/web/WebPage';
import type { WebPageRef } from '@/platform/web/WebPage.types';

import { AndroidBottomSheet } from '../../components/AndroidBottomSheet';
import { BottomWebViewBar } from '../../components/BottomWebViewBar';
import { useActionSheet } from '../../components/useActionSheet';
import { useLeavePage } from './useLeavePage';

/** Web pages send this message to ask the app to close them. */
const exitMessage = 'rn_exitWindow';

/** Shows a web page without opening a browser tab. */
export function OldWebViewScreen({ route: { params = {} } }: ScreenProps<'Flow__Viewers/OldWebview'>) {
  const { source, backTo, showBottomBar, injectedCode } = params;
  // `||` also skips empty strings: if `source.uri` is '' and `params.url` is set, `params.url` is
  // used. With neither, `url` is ''.
  const url = source?.uri || params.url || '';
  const title = params.title || 'Previewing Page';
  // HTML is enough by itself, so `url` need not be a web address when `source.html` is set.
  const hasPage = isWebURL(url) || !!source?.html;

  const pageRef = useRef<WebPageRef>(null);
  // Goes from false to true and never back, so a press on Reload doesn't bring the loader over the
  // page again.
  const [isLoaded, setIsLoaded] = useState(false);
  const [isExitRequested, setIsExitRequested] = useState(false);
  const leavePage = useLeavePage(backTo);
  useGoBackWhenEmpty(!hasPage || isExitRequested);
  // Ignore the back key. Only the close button in the header leaves the page.
  useBackKey(() => {});

  const { toggleActionSheet, sheetProps } = useActionSheet([
    { label: 'Copy URL', Icon: Clipboard, onPress: () => void copyText(url) },
    { label: 'Open Externally', Icon: ExternalLink, onPress: () => LinkingOpen({ url, tagMessage: 'OldWebView' }) },
  ]);
  // Each handler reads the ref when pressed, not when rendered. The ref is null until the page is
  // mounted, and a press then does nothing.
  const toolbarActions = [
    { label: 'Go Back', Icon: ChevronLeft, onPress: () => pageRef.current?.goBack() },
    { label: 'Go Forward', Icon: ChevronRight, onPress: () => pageRef.current?.goForward() },
    { label: 'Actions', Icon: Share, onPress: toggleActionSheet },
    { label: 'Reload', Icon: Reload, onPress: () => pageRef.current?.reload() },
  ];
  const logOnError = createWebErrorLogger({ url, title });

  // Must stay below the hooks, because React needs the same hooks in the same order on each
  // render. `useGoBackWhenEmpty` has already been told to leave in this case.
  if (!hasPage) return null;
  return (
    <View style={styles.fill}>
      <PlainScreen
        ready
        title={title}
        headType="close"
        onPress={leavePage}
        tailType="logo"
        topBarType="default"
        disableScroll
        lastComponent={showBottomBar !== false && <BottomWebViewBar actions={toolbarActions} />}
        lastComponentFloating={false}
      >
        <WebPage
          ref={pageRef}
          url={url}
          html={source?.html}
          title={title}
          script={injectedCode}
          shouldLoad={_onShouldStartLoadWithRequest({ logOnError })}
          acceptsMessagesFromLaterPages
          onMessage={(message) => {
            // Needs an exact match, and other messages are ignored. Setting state makes the next
            // render pass true to `useGoBackWhenEmpty`.
            if (message === exitMessage) setIsExitRequested(true);
          }}
          onLoad={() => setIsLoaded(true)}
          onError={logOnError}
        />
        {!isLoaded && (
          <View style={StyleSheet.absoluteFill}>
            <ActivityLoaderScreen />
          </View>
        )}
      </PlainScreen>
      <AndroidBottomSheet {...sheetProps} />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
