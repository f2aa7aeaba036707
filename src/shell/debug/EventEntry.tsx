import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { LoggedEvent } from '@/core/slices/debug';

const labelClass = ['Label2', 'gray400'] as const;

const formatValue = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value));

export function EventEntry({ event: { name, parameters, timestamp } }: { event: LoggedEvent }) {
  return (
    <View>
      <Text xClass={labelClass}>Event Name</Text>
      <Text selectable xClass="Body2">
        {name}
      </Text>
      <Text xClass={labelClass}>Event Parameters</Text>
      {Object.entries(parameters ?? {}).map(([parameterName, parameterValue]) => (
        <Text key={parameterName} selectable xClass="Body3">
          {parameterName}: {formatValue(parameterValue)}
        </Text>
      ))}
      <Text xClass={['Label1', 'gray400']}>{timestamp}</Text>
    </View>
  );
}
