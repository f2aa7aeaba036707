import { ScrollView, StyleSheet, View } from 'react-native';

import { Language } from '@/texts/Language';

import { Button } from '../buttons/Button';
import { RadioSelection } from '../inputs/RadioSelection';
import { Text } from '../text/StyledText';
import { ModalPanel } from './ModalPanel';
import { modalContainerBaseContentV3 } from './modalStyles';

type Props = {
  heading: string;
  /** Name of the list for screen readers. */
  label?: string;
  options: { id: string; label?: string }[];
  selected?: string | null;
  onSelect: (id: string) => void;
  onConfirm: (id: string) => void;
  /** Adds a cancel button. */
  onCancel?: () => void;
};

/** A modal panel in which the user selects and confirms one option of a list. */
export const RadioListPanel = ({
  heading,
  label = heading,
  options,
  selected: selectedID,
  onSelect,
  onConfirm,
  onCancel,
}: Props) => (
  <ModalPanel style={styles.panel}>
    <Text role="heading" xClass={['Title1', 'textCenter']}>
      {heading}
    </Text>
    <ScrollView>
      {/* With this role on the ScrollView itself, Android's screen reader wouldn't scroll to the next option. */}
      <View role="radiogroup" aria-label={label}>
        {options.map(({ id, label: optionLabel }) => (
          <RadioSelection key={id} label={optionLabel} selected={id === selectedID} onPress={() => onSelect(id)} />
        ))}
      </View>
    </ScrollView>
    <View style={styles.buttons}>
      {onCancel && <Button xClass="btn004Unselected" title={Language.get('txt261')} onPress={onCancel} />}
      <Button
        xClass={selectedID ? 'btn004Blue' : 'btn004BlueDisabled'}
        title={Language.get('txt297')}
        disabled={!selectedID}
        onPress={() => selectedID && onConfirm(selectedID)}
      />
    </View>
  </ModalPanel>
);

const styles = StyleSheet.create({
  panel: { ...modalContainerBaseContentV3, flexShrink: 1, gap: 15, maxHeight: 570 },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
});
