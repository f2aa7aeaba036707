/*
 * Offers suggestions as pressable tags and leaves out those already used. The groups hold no
 * state: pressing a tag only calls `onEvent`, and the tag disappears once the caller passes its
 * item back in `disabledList`. A group with nothing left to suggest renders nothing. The plain tag
 * also works alone as a button, and takes its disabled state from the questionnaire.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { getLabelProps } from '@/modules/forms/fieldKit/optionStyles';

import { useQuestionnaire } from '../../answers/useHealthForm';

export const AllergenItems = ['Milk', 'Egg', 'Peanut'];
export const MedicationItems = ['Paracetamol', 'Disudrin', 'Cetirizine'];
export const MedicationItems2 = ['Vitamin C', 'Vitamin D', 'Iron Supplement'];
export const ConcernItems = ['Frequent Colds', 'Allergies', 'Vision/Hearing'];

export function Tag({ title, onPress }: { title: string; onPress: () => void }) {
  const { disabled } = useQuestionnaire();
  const { style: labelStyle } = getLabelProps({ disabled });
  return (
    <Touchable disabled={disabled} onPress={onPress} style={styles.tag}>
      <Text xClass="Body5" style={labelStyle}>
        {title}
      </Text>
    </Touchable>
  );
}

type Props = {
  items: string[];
  label: string;
  /** The items that the user has already selected. */
  disabledList: string[];
  /**
   * Receives the bare item, without the "+ " that the tag shows.
   */
  onEvent: (item: string) => void;
};

/**
 * Compares exact strings and keeps the order of `items`. A typed "milk" or "Milk " therefore
 * doesn't hide the suggestion "Milk".
 */
const getUnselectedItems = ({ items, disabledList: selectedItems }: Props) =>
  items.filter((item) => !selectedItems.includes(item));

/**
 * The items serve as React keys, so a list must not contain duplicates.
 */
export function SuggestionsGroup(props: Props) {
  const unselectedItems = getUnselectedItems(props);
  if (!unselectedItems.length) return null;
  return (
    <View style={styles.group}>
      <Text xClass={['Label1', 'gray400']}>{props.label}</Text>
      <View style={styles.row}>
        {unselectedItems.map((item) => (
          <Tag key={item} title={`+ ${item}`} onPress={() => props.onEvent(item)} />
        ))}
      </View>
    </View>
  );
}

/** A `SuggestionsGroup` below a line with the word "or". */
export function TagGroup(props: Props) {
  // `SuggestionsGroup` makes the same check, but it can only hide itself. Without this one, the
  // line with "or" would stay on the screen with nothing below it.
  if (!getUnselectedItems(props).length) return null;
  return (
    <>
      <View style={styles.row}>
        <View style={styles.line} />
        <Text xClass={['Label1', 'gray400']}>or</Text>
        <View style={styles.line} />
      </View>
      <SuggestionsGroup {...props} />
    </>
  );
}

const { gray100, gray200 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  group: { gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  line: { flex: 1, height: 1, backgroundColor: gray100 },
  tag: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 40,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: gray200,
  },
});
