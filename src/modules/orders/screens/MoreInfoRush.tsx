import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { Language } from '@/texts/Language';

const steps = [
  'Tessaline team will visit your set location and administer the test.',
  'Tessaline team will take the test to the nearest Ve-Vuvuziziz site for processing of the test results',
  "Once it's done, Ve-Vuvuziziz will send you the results.",
];

/** Explains a rush visit, in which the laboratory visits the patient at home within three days. */
export function MoreInfoRush() {
  const navigation = useNavigation();
  return (
    <ModalWrapper>
      <ModalPanel>
        <View style={styles.column}>
          {/* This rich text is already a `Text` element. */}
          {Language.get('txt1158')}
          <Text role="heading" xClass="Title1">
            How does it work?
          </Text>
          <NumberedList texts={steps} />
          <Text xClass="Label1" style={styles.note}>
            {Language.get('txt1160')}
          </Text>
          <Button title="Got it!" xClass="btn004Blue" onPress={navigation.goBack} />
        </View>
      </ModalPanel>
    </ModalWrapper>
  );
}

function NumberedList({ texts }: { texts: string[] }) {
  return (
    <View role="list" style={styles.list}>
      {texts.map((text, index) => (
        <View role="listitem" key={text} style={styles.row}>
          <Text xClass="Paragraph1" style={styles.number}>{`${index + 1}.`}</Text>
          <Text xClass="Paragraph1" style={styles.step}>
            {text}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 16 },
  list: { gap: 10 },
  row: { flexDirection: 'row', gap: 8 },
  number: { width: 18, textAlign: 'right' },
  step: { flex: 1 },
  note: { marginTop: 12 },
});
