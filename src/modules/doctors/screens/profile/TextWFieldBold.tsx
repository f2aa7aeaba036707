/*
 * Shows a subtitle above its lines, or nothing at all, not even the subtitle, if there are no
 * lines. The lines pass through `getUniqueContents` because each text is also its React key.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { getUniqueContents } from '@/core/lists';

type Props = { subtitle: string; lines: string[]; gap?: number };

export function TextWFieldBold({ subtitle, lines, gap = 0 }: Props) {
  if (!lines.length) return null;
  return (
    <View style={styles.field}>
      <Text xClass="Label2">{subtitle}</Text>
      <View style={{ gap }}>
        {getUniqueContents(lines).map((line) => (
          <Text key={line} xClass="Body1">
            {line}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ field: { gap: 5 } });
