import { Component, type ErrorInfo, type ReactNode } from 'react';

import { Button } from '@/components/buttons/Button';
import { CentredScreen } from '@/components/layout/CentredScreen';
import { Text } from '@/components/text/StyledText';
import { logCrash } from '@/core/logging/logging';
import { callConnection } from '@/core/navigation/queueCalls';
import { PreferredLocaleContext } from '@/texts/PreferredLocale';

type Props = { children: ReactNode };

/** When the app can't be drawn, says so and offers to begin anew. */
export class ErrorBoundary extends Component<Props, { hasError: boolean }> {
  override state = { hasError: false };

  static getDerivedStateFromError = () => ({ hasError: true });

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    logCrash('RAZ_App')(error, [{ componentStack }]);
    callConnection.current = 'DISCONNECTED';
  }

  resetState = () => this.setState({ hasError: false });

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
