import { StyleSheet } from 'react-native';

import type { StyledTextProps } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

const { primary, gray200, gray400, light } = Theme.Colors.brand;

type State = { selected?: boolean; disabled?: boolean };

/** Of the tick box or ring of an option. */
export const getMarkColor = ({ selected, disabled }: State) => (selected ? primary : disabled ? light : gray400);

export const getLabelStyle = ({ selected, disabled }: State): StyledTextProps => ({
  xClass: selected ? ['Body2', 'dodgerblue'] : 'Body1',
  style: disabled && !selected ? { color: light } : undefined,
});

export const optionStyles = StyleSheet.create({
  list: { gap: 10 },
  box: { borderWidth: 1, borderRadius: 10, borderColor: gray200 },
  chosen: { borderColor: primary },
  // The row holds the box's padding, so that the whole box takes a press.
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 50, paddingHorizontal: 15, paddingVertical: 10 },
  below: { paddingHorizontal: 15, paddingBottom: 10 },
});
