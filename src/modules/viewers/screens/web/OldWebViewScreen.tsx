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
import { _onShouldStartLoadWithRequest, webErrorLogger } from '@/modules/modals/webView/linkRouter';
import { copyText } from '@/platform/sharing/clipboard';
import { WebPage } from '@/platform/web/WebPage';
import type { WebPageRef } from '@/platform/web/WebPage.types';

import { AndroidBottomSheet } from '../../components/AndroidBottomSheet';
import { useActions } from '../../components/actions';
import { BottomWebViewBar } from '../../components/BottomWebViewBar';
import { useLeavePage } from './useLeavePage';

/** A web page inside the app. */
export function OldWebViewScreen({ route: { params = {} } }: ScreenProps<'Flow__Viewers/OldWebview'>) {
  const { source, backTo, showBottomBar, injectedCode } = params;
  const url = source?.uri || params.url || '';
  const title = params.title || 'Previewing Page';
  const hasPage = isWebURL(url) || !!source?.html;

  const page = useRef<WebPageRef>(null);
  const [isLoaded, setIsLoaded] = useState(false);
  const [isDone, setIsDone] = useState(false);
  const leave = useLeavePage(backTo);
  useGoBackWhenEmpty(!hasPage || isDone);
  useBackKey(() => {});

  const { openActions, sheet } = useActions([
    { label: 'Copy URL', Icon: Clipboard, action: () => void copyText(url) },
    { label: 'Open Externally', Icon: ExternalLink, action: () => LinkingOpen({ url, tagMessage: 'OldWebView' }) },
  ]);
  const bar = [
    { label: 'Go Back', Icon: ChevronLeft, action: () => page.current?.goBack() },
    { label: 'Go Forward', Icon: ChevronRight, action: () => page.current?.goForward() },
    { label: 'Actions', Icon: Share, action: openActions },
    { label: 'Reload', Icon: Reload, action: () => page.current?.reload() },
  ];
  const logOnError = webErrorLogger({ url, title });

  if (!hasPage) return null;
  return (
    <View style={styles.fill}>
      <PlainScreen
        ready
        title={title}
        headType="close"
        onPress={leave}
        tailType="logo"
        topBarType="default"
        disableScroll
        lastComponent={showBottomBar !== false && <BottomWebViewBar menus={bar} />}
        lastComponentFloating={false}
      >
        <WebPage
          ref={page}
          address={url}
          html={source?.html}
          title={title}
          script={injectedCode}
          shouldLoad={_onShouldStartLoadWithRequest({ logOnError })}
          hearsLaterPages
          onMessage={(message) => message === 'rn_exitWindow' && setIsDone(true)}
          onLoad={() => setIsLoaded(true)}
          onError={logOnError}
        />
        {!isLoaded && (
          <View style={StyleSheet.absoluteFill}>
            <ActivityLoaderScreen />
          </View>
        )}
      </PlainScreen>
      <AndroidBottomSheet {...sheet} />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
