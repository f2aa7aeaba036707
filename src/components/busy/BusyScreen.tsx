import { CentredScreen } from '../layout/CentredScreen';
import { Text } from '../text/StyledText';
import { ActivityIndicator } from './ActivityIndicator';

export const BusyScreen = ({ children }: { children: string }) => (
  <CentredScreen role="status">
    <ActivityIndicator size="large" />
    <Text xClass={['Body1', 'textCenter']}>{children}</Text>
  </CentredScreen>
);
