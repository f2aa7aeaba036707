import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { ChevronRight } from '../icons/ChevronRight';
import { Text } from '../text/StyledText';

type Props = {
  title?: string;
  onPress?: () => void;
  disabled?: boolean;
  /** Draws the row's end in place of the chevron. */
  tailComponent?: () => ReactNode;
  /** Takes the place of the row's own style. */
  style?: StyleProp<ViewStyle>;
};

export const SectionChevron = () => <ChevronRight aria-hidden height={36} />;

/** One row of a menu. */
export function ProfileSectionItem({ title, onPress, disabled, tailComponent, style = styles.row }: Props) {
  return (
    <Touchable onPress={onPress} disabled={disabled} style={style}>
      <Text xClass={disabled ? ['Body1', 'gray200', 'flex'] : ['Body1', 'flex']}>{title}</Text>
      {tailComponent ? tailComponent() : <SectionChevron />}
    </Touchable>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', minHeight: 48 } });
