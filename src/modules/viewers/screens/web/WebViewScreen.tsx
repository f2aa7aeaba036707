import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { logEvent } from '@/core/logging/logging';
import { removeQuery } from '@/core/logging/redact';
import { WebviewState } from '@/core/navigation/queue';
import type { ScreenProps } from '@/core/navigation/Route';
import { StackActions } from '@/core/navigation/StackActions';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { isWebURL } from '@/core/urls';
import { showAlert } from '@/platform/device/alert';
import { BrowserTabUnavailable } from '@/platform/web/BrowserTabUnavailable';
import { openBrowserTab } from '@/platform/web/browserTab';

import { ScreenNames } from '../../routeNames';
import { useLeavePage } from './useLeavePage';

const browserTabDelayMs = 2000;

/** Opens a web page in a browser tab over the app. Leaves this screen when the patient closes the tab. */
export function WebViewScreen({ route: { params = {} } }: ScreenProps<'Flow__Viewers/Webview'>) {
  const { url = '', title = '', backTo = '', isPayment } = params;
  const navigation = useNavigation();
  const { key: routeKey } = useRoute();
  const leavePage = useLeavePage(backTo);
  const [tabResult, setTabResult] = useState<TabResult>();
  const hasWebURL = isWebURL(url);
  useGoBackWhenEmpty(!hasWebURL);

  useEffect(() => {
    if (!hasWebURL) return;
    if (isPayment) logEvent('payment_attempt')({ url: removeQuery(url) });
    const timer = setTimeout(async () => {
      const isFocused = await waitUntilFocusedOrClosed({ key: routeKey });
      if (isFocused) setTabResult(await showInBrowserTab(url));
    }, browserTabDelayMs);
    return () => clearTimeout(timer);
  }, [hasWebURL, isPayment, url, routeKey]);

  // After a payment, the web page can open another screen of the app. Don't close that screen.
  const shouldLeave = useIsFocused() && !!tabResult;
  const leaveScreen = useEffectEvent(() => {
    if (tabResult === 'closed') leavePage();
    else navigation.dispatch(StackActions.replace(ScreenNames.OldWebview, { url, title, backTo }));
  });
  useEffect(() => {
    if (shouldLeave) leaveScreen();
  }, [shouldLeave]);

  return <PlainScreen ready={false} />;
}

type TabResult = 'closed' | 'unavailable';

/** Resolves when the patient has closed the tab. After an unexpected error, shows an alert and returns undefined. */
async function showInBrowserTab(url: string): Promise<TabResult | undefined> {
  const closePromise = openBrowserTab(url);
  // Tell the navigation queue about the tab. After a payment on iOS, the queue closes the tab before it opens a screen,
  // because the tab would hide the screen.
  Object.assign(WebviewState, { isActive: true, promise: closePromise });
  try {
    await closePromise;
    return 'closed';
  } catch (error) {
    if (error instanceof BrowserTabUnavailable) return 'unavailable';
    showAlert(error instanceof Error ? error.message : String(error));
    return undefined;
  } finally {
    // If the app has opened a newer browser tab, `WebviewState` describes that tab, so don't change it.
    const isNewestTab = WebviewState.promise === closePromise;
    if (isNewestTab) WebviewState.isActive = false;
  }
}
