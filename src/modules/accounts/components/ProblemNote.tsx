import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';

/** What went wrong, and what to do next. */
export type Problem = { message: string; advice?: string };

export const ProblemNote = ({ message, advice }: Problem) => (
  <View role="alert">
    <Text xClass={['Body1', 'textCenter', 'error']}>{message}</Text>
    {!!advice && <Text xClass={['Body3', 'textCenter']}>{advice}</Text>}
  </View>
);
