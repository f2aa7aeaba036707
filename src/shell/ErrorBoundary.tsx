import { Component, type ErrorInfo, type ReactNode } from 'react';

import { Button } from '@/components/buttons/Button';
import { CentredScreen } from '@/components/layout/CentredScreen';
import { Text } from '@/components/text/StyledText';
import { logCrash } from '@/core/logging/logging';
import { callConnection } from '@/core/navigation/queueCalls';
import { storage } from '@/core/storage';
import { clearFetchedData } from '@/core/store/fetchedData';
import { persistor, store } from '@/core/store/store';
import { PreferredLocaleContext } from '@/texts/PreferredLocale';

type Props = { children: ReactNode };

/** Set when the app fails to render. Removed after a minute without another failure. */
const recentFailureKey = 'drawingFailed';
const failureExpiryMs = 60_000;

/**
 * Shows an error screen with a retry button when the app fails to render. After a second failure within a short time,
 * also removes the saved data that the back end can send again, because this data can be the cause.
 */
export class ErrorBoundary extends Component<Props, { hasError: boolean }> {
  override state = { hasError: false };

  private hasRetriedAutomatically = false;
  private failureExpiryTimer: ReturnType<typeof setTimeout> | undefined;

  static getDerivedStateFromError = () => ({ hasError: true });

  override componentDidMount() {
    if (!this.state.hasError) this.startFailureExpiry();
  }

  override componentWillUnmount() {
    clearTimeout(this.failureExpiryTimer);
  }

  private startFailureExpiry() {
    this.failureExpiryTimer = setTimeout(() => storage.remove(recentFailureKey), failureExpiryMs);
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    logCrash('RAZ_App')(error, [{ componentStack }]);
    // The failure has unmounted all screens, which ends a video call.
    callConnection.current = 'DISCONNECTED';
    clearTimeout(this.failureExpiryTimer);

    const isFirstFailure = !storage.get(recentFailureKey);
    if (isFirstFailure) {
      storage.set(recentFailureKey, 'yes');
      return;
    }
    store.dispatch(clearFetchedData);
    persistor.flush();
    // Retry automatically only once, to avoid an endless loop.
    if (!this.hasRetriedAutomatically) this.resetState();
    this.hasRetriedAutomatically = true;
  }

  resetState = () => {
    this.setState({ hasError: false });
    this.startFailureExpiry();
  };

  override render() {
    return (
      <PreferredLocaleContext>
        {this.state.hasError ? <ErrorScreen onPressBack={this.resetState} /> : this.props.children}
      </PreferredLocaleContext>
    );
  }
}

function ErrorScreen({ onPressBack }: { onPressBack: () => void }) {
  return (
    <CentredScreen>
      <Text xClass="_displayBold" role="heading">
        Error Encountered
      </Text>
      <Text xClass="Body1">Something went wrong.</Text>
      <Button xClass="primary" title="Back to Home" onPress={onPressBack} />
    </CentredScreen>
  );
}
