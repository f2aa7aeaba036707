import { ScrollView, StyleSheet, View } from 'react-native';

import { Language } from '@/texts/Language';

import { Button } from '../buttons/Button';
import { RadioSelection } from '../inputs/RadioSelection';
import { Text } from '../text/StyledText';
import { ModalPanel } from './ModalPanel';
import { modalContainerBaseContentV3 } from './modalStyles';

type Props = {
  heading: string;
  /** The list's name for a screen reader. */
  label?: string;
  options: { id: string; label?: string }[];
  selected?: string | null;
  onSelect: (id: string) => void;
  onConfirm: (id: string) => void;
  /** Without it there is no button to cancel. */
  onCancel?: () => void;
};

/** A modal's question with one answer out of a list. */
export const RadioListPanel = ({
  heading,
  label = heading,
  options,
  selected,
  onSelect,
  onConfirm,
  onCancel,
}: Props) => (
  <ModalPanel style={styles.panel}>
    <Text role="heading" xClass={['Title1', 'textCenter']}>
      {heading}
    </Text>
    <ScrollView>
      {/* As the role of the scroll view it would keep Android's screen reader from scrolling on to the next button. */}
      <View role="radiogroup" aria-label={label}>
        {options.map(({ id, label }) => (
          <RadioSelection key={id} label={label} selected={id === selected} onPress={() => onSelect(id)} />
        ))}
      </View>
    </ScrollView>
    <View style={styles.buttons}>
      {onCancel && <Button xClass="btn004Unselected" title={Language.get('txt261')} onPress={onCancel} />}
      <Button
        xClass={selected ? 'btn004Blue' : 'btn004BlueDisabled'}
        title={Language.get('txt297')}
        disabled={!selected}
        onPress={() => selected && onConfirm(selected)}
      />
    </View>
  </ModalPanel>
);

const styles = StyleSheet.create({
  panel: { ...modalContainerBaseContentV3, flexShrink: 1, gap: 15, maxHeight: 570 },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
});
