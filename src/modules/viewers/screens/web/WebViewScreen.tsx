import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { logEvent } from '@/core/logging/logging';
import { withoutQuery } from '@/core/logging/redact';
import { WebviewState } from '@/core/navigation/queue';
import type { ScreenProps } from '@/core/navigation/Route';
import { StackActions } from '@/core/navigation/StackActions';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { isWebURL } from '@/core/urls';
import { showAlert } from '@/platform/device/alert';
import { BrowserTabUnavailable } from '@/platform/web/BrowserTabUnavailable';
import { openBrowserTab } from '@/platform/web/browserTab';

import { ScreenNames } from '../../routeNames';
import { useLeavePage } from './useLeavePage';

const pauseBeforeTab = 2000;

/** Opens a page in the browser's tab over the app, and leaves when that closes. */
export function WebViewScreen({ route: { params = {} } }: ScreenProps<'Flow__Viewers/Webview'>) {
  const { url = '', title = '', backTo = '', isPayment } = params;
  const navigation = useNavigation();
  const { key } = useRoute();
  const leave = useLeavePage(backTo);
  const [outcome, setOutcome] = useState<'closed' | 'noTab'>();
  const isPage = isWebURL(url);
  useGoBackWhenEmpty(!isPage);

  useEffect(() => {
    if (!isPage) return;
    if (isPayment) logEvent('payment_attempt')({ url: withoutQuery(url) });
    const timer = setTimeout(async () => {
      if (await waitForFocus({ key })) setOutcome(await showInTab(url));
    }, pauseBeforeTab);
    return () => clearTimeout(timer);
  }, [isPage, isPayment, url, key]);

  // The link by which a payment returns may have opened its screen over this one, which must then stay.
  const isDue = useIsFocused() && !!outcome;
  const goOn = useEffectEvent(() => {
    if (outcome === 'closed') leave();
    else navigation.dispatch(StackActions.replace(ScreenNames.OldWebview, { url, title, backTo }));
  });
  useEffect(() => {
    if (isDue) goOn();
  }, [isDue]);

  return <PlainScreen ready={false} />;
}

async function showInTab(url: string) {
  const promise = openBrowserTab(url);
  Object.assign(WebviewState, { isActive: true, promise });
  try {
    await promise;
    return 'closed';
  } catch (failure) {
    if (failure instanceof BrowserTabUnavailable) return 'noTab';
    showAlert(failure instanceof Error ? failure.message : String(failure));
    return undefined;
  } finally {
    if (WebviewState.promise === promise) WebviewState.isActive = false;
  }
}
