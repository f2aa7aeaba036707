/*
 * Renders a row that shows a text, cut off after one line, and copies a possibly longer one when
 * it is pressed. The recommendation modal uses it to show the URL but copy the whole message.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Language } from '@/texts/Language';

import { copyWithSuccessMessage } from '../copyWithSuccessMessage';

type Props = {
  displayString?: string;
  /** The text to copy. By default, this is `displayString`. */
  copyString?: string;
};

export function TextCopyLink({ displayString, copyString }: Props) {
  // With `||`, an empty `copyString` falls back to `displayString` just like a missing one. If
  // both are empty or missing, the row still appears, but a press copies nothing and shows no
  // success message.
  const copiedText = copyString || displayString;
  const handlePress = () => {
    if (copiedText) void copyWithSuccessMessage(copiedText, Language.get('txt675'));
  };
  return (
    <Touchable style={styles.row} onPress={handlePress}>
      <Text xClass="Body3" numberOfLines={1} style={styles.text}>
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
  text: { flex: 1, paddingHorizontal: 10 },
  button: { height: 40, justifyContent: 'center', paddingHorizontal: 16, backgroundColor: dodgerblue },
});
