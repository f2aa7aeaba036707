import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { LinkingOpen } from '@/core/links';

import type { TextParser } from '../../kit/types';

const placeOnMap = 'https://www.google.com/maps/place/';

/** A message line by line, without its empty ones. A line that names a place on the map opens it. */
export const LinesWithMapLinks: TextParser = ({ text = '', xClass = [] }) => {
  const lines = text
    .split('\n')
    .map((line, place) => ({ line: line.trim(), place }))
    .filter(({ line }) => line);
  if (!lines.length) return null;
  return (
    <View>
      {lines.map(({ line, place }) =>
        line.startsWith(placeOnMap) ? (
          <Text
            key={place}
            role="link"
            selectable
            // The patient's own bubble is as blue as a link.
            xClass={[...xClass, 'Hyperlink2', xClass.includes('white') ? 'white' : 'dodgerBlue']}
            onPress={() => LinkingOpen({ url: line })}
          >
            {line}
          </Text>
        ) : (
          <Text key={place} selectable xClass={xClass}>
            {line}
          </Text>
        ),
      )}
    </View>
  );
};
