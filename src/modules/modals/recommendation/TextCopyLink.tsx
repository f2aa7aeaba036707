import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Language } from '@/texts/Language';

import { copyAndTell } from '../copyAndTell';

/** Shows one text, and copies another that may be longer. */
export function TextCopyLink({ displayString, copyString }: { displayString?: string; copyString?: string }) {
  const text = copyString || displayString;
  return (
    <Touchable style={styles.row} onPress={() => text && copyAndTell(text, Language.get('txt675'))}>
      <Text xClass="Body3" numberOfLines={1} style={styles.field}>
        {displayString}
      </Text>
      <View style={styles.button}>
        <Text xClass={['Button2', 'white']}>{Language.get('txt672')}</Text>
      </View>
    </Touchable>
  );
}

const { gray50, dodgerblue } = Theme.Colors.brand;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    height: 40,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: gray50,
  },
  field: { flex: 1, paddingHorizontal: 10 },
  button: { height: 40, justifyContent: 'center', paddingHorizontal: 16, backgroundColor: dodgerblue },
});
