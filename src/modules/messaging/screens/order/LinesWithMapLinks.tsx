import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { LinkingOpen } from '@/core/links';

import type { MessageTextComponent } from '../../kit/types';

const mapUrlPrefix = 'https://www.google.com/maps/place/';

/**
 * Renders each line of a message separately, without empty lines. A line that starts with the URL of a map is a link.
 */
export const LinesWithMapLinks: MessageTextComponent = ({ text = '', xClass = [] }) => {
  const numberedLines = text.split('\n').map((line, lineNumber) => ({ line: line.trim(), lineNumber }));
  const filledLines = numberedLines.filter(({ line }) => line);
  if (!filledLines.length) return null;
  // Only the patient's bubbles have white text. These bubbles are blue, so a blue link would be invisible.
  const isPatientsBubble = xClass.includes('white');
  const linkColor = isPatientsBubble ? 'white' : 'dodgerBlue';
  return (
    <View>
      {filledLines.map(({ line, lineNumber }) =>
        line.startsWith(mapUrlPrefix) ? (
          <Text
            key={lineNumber}
            role="link"
            selectable
            xClass={[...xClass, 'Hyperlink2', linkColor]}
            onPress={() => LinkingOpen({ url: line })}
          >
            {line}
          </Text>
        ) : (
          <Text key={lineNumber} selectable xClass={xClass}>
            {line}
          </Text>
        ),
      )}
    </View>
  );
};
