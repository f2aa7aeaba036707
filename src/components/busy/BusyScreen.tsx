import { CentredScreen } from '../layout/CentredScreen';
import { Text } from '../text/StyledText';
import { ActivityIndicator } from './ActivityIndicator';

/** A screen with a spinner and a text, for a wait during which nothing else can be shown. */
export const BusyScreen = ({ children }: { children: string }) => (
  <CentredScreen role="status">
    <ActivityIndicator size="large" />
    <Text xClass={['Body1', 'textCenter']}>{children}</Text>
  </CentredScreen>
);
