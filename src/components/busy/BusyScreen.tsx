import { CentredScreen } from '../layout/CentredScreen';
import { Text } from '../text/StyledText';
import { ActivityIndicator } from './ActivityIndicator';

/** A full-screen spinner with a text. */
export const BusyScreen = ({ children }: { children: string }) => (
  <CentredScreen role="status">
    <ActivityIndicator size="large" />
    <Text xClass={['Body1', 'textCenter']}>{children}</Text>
  </CentredScreen>
);
