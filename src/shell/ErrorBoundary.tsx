import { Component, type ErrorInfo, type ReactNode } from 'react';

import { Button } from '@/components/buttons/Button';
import { CentredScreen } from '@/components/layout/CentredScreen';
import { Text } from '@/components/text/StyledText';
import { logCrash } from '@/core/logging/logging';
import { callConnection } from '@/core/navigation/queueCalls';
import { storage } from '@/core/storage';
import { clearFetchedData } from '@/core/store/fetched';
import { persistor, store } from '@/core/store/store';
import { PreferredLocaleContext } from '@/texts/PreferredLocale';

type Props = { children: ReactNode };

/** Stands on the device from a failure until the app has been drawn for a while without one. */
const failureMark = 'drawingFailed';
const calm = 60_000;

/**
 * When the app can't be drawn, says so and offers to begin anew. When it fails again, something saved may be the cause:
 * what can be fetched anew is forgotten, so that no saved value locks the patient out.
 */
export class ErrorBoundary extends Component<Props, { hasError: boolean }> {
  override state = { hasError: false };

  private hasForgotten = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  static getDerivedStateFromError = () => ({ hasError: true });

  override componentDidMount() {
    if (!this.state.hasError) this.awaitCalm();
  }

  override componentWillUnmount() {
    clearTimeout(this.timer);
  }

  private awaitCalm() {
    this.timer = setTimeout(() => storage.remove(failureMark), calm);
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    logCrash('RAZ_App')(error, [{ componentStack }]);
    callConnection.current = 'DISCONNECTED';
    clearTimeout(this.timer);
    if (!storage.get(failureMark)) return storage.set(failureMark, 'yes');
    store.dispatch(clearFetchedData);
    persistor.flush();
    // Once only: what fails for another reason would never end.
    if (!this.hasForgotten) this.resetState();
    this.hasForgotten = true;
  }

  resetState = () => {
    this.setState({ hasError: false });
    this.awaitCalm();
  };

  override render() {
    return (
      <PreferredLocaleContext>
        {this.state.hasError ? <Recovery onPress={this.resetState} /> : this.props.children}
      </PreferredLocaleContext>
    );
  }
}

function Recovery({ onPress }: { onPress: () => void }) {
  return (
    <CentredScreen>
      <Text xClass="_displayBold" role="heading">
        Error Encountered
      </Text>
      <Text xClass="Body1">Something went wrong.</Text>
      <Button xClass="primary" title="Back to Home" onPress={onPress} />
    </CentredScreen>
  );
}
