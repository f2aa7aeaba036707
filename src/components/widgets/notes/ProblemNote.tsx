import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '../../busy/ActivityIndicator';
import { Button } from '../../buttons/Button';
import { Touchable } from '../../buttons/Touchable';
import { Text } from '../../text/StyledText';

export type Problem = {
  message: string;
  advice?: string;
};

type Props = Problem & {
  onRetry?: () => void;
  isRetrying?: boolean;
};

/** The standard error message of all screens. */
export const ProblemNote = ({ message, advice, onRetry, isRetrying }: Props) => (
  <>
    <View role="alert">
      <Text xClass={['Body1', 'textCenter', 'error']}>{message}</Text>
      {!!advice && <Text xClass={['Body3', 'textCenter']}>{advice}</Text>}
    </View>
    {onRetry && <Button xClass="btn004Blue" title="Try again" isLoading={isRetrying} onPress={onRetry} />}
  </>
);

type LineProps = {
  message: string;
  onRetry: () => void;
  isRetrying?: boolean;
  children?: ReactNode;
};

/** An error message in one line, for pages that also show other content. */
export const CompactProblemNote = ({ message, onRetry, isRetrying, children }: LineProps) => (
  <View style={styles.line}>
    <Text role="alert" xClass={['Body3', 'error', 'flex']}>
      {message}
    </Text>
    {isRetrying ? (
      <ActivityIndicator showLogo={false} size="small" />
    ) : (
      <>
        <Touchable role="button" hitSlop={12} onPress={() => onRetry()}>
          <Text xClass="Hyperlink3">Try again</Text>
        </Touchable>
        {children}
      </>
    )}
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
