import { View } from 'react-native';

import { Button } from '../../buttons/Button';
import { Text } from '../../text/StyledText';

/** What went wrong, and what to do next. */
export type Problem = { message: string; advice?: string };

type Props = Problem & {
  /** Offers another try, under the words. */
  onRetry?: () => void;
  isRetrying?: boolean;
};

/** How every screen tells of a failure. */
export const ProblemNote = ({ message, advice, onRetry, isRetrying }: Props) => (
  <>
    <View role="alert">
      <Text xClass={['Body1', 'textCenter', 'error']}>{message}</Text>
      {!!advice && <Text xClass={['Body3', 'textCenter']}>{advice}</Text>}
    </View>
    {onRetry && <Button xClass="btn004Blue" title="Try again" isLoading={isRetrying} onPress={onRetry} />}
  </>
);
