import { StyleSheet } from 'react-native';

import type { StyledTextProps } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

const { primary, gray200, gray400, light } = Theme.Colors.brand;

type OptionState = { selected?: boolean; disabled?: boolean };

/** Returns the color of an option's checkbox or radio button. */
export function getMarkColor({ selected, disabled }: OptionState) {
  if (selected) return primary;
  return disabled ? light : gray400;
}

export const getLabelProps = ({ selected, disabled }: OptionState): StyledTextProps => ({
  xClass: selected ? ['Body2', 'dodgerblue'] : 'Body1',
  style: disabled && !selected ? { color: light } : undefined,
});

export const optionStyles = StyleSheet.create({
  list: { gap: 10 },
  box: { borderWidth: 1, borderRadius: 10, borderColor: gray200 },
  selectedBox: { borderColor: primary },
  // The padding belongs to the row and not to the box, so that a press near the border also selects the option.
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 50, paddingHorizontal: 15, paddingVertical: 10 },
  subcomponent: { paddingHorizontal: 15, paddingBottom: 10 },
});
