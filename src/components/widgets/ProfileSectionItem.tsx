import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { ChevronRight } from '../icons/ChevronRight';
import { Text } from '../text/StyledText';

type Props = {
  title?: string;
  onPress?: () => void;
  disabled?: boolean;
  /** Renders what replaces the chevron at the end of the row. Not a component, so it can't use hooks. */
  tailComponent?: () => ReactNode;
  style?: StyleProp<ViewStyle>;
};

export const SectionChevron = () => <ChevronRight aria-hidden height={36} />;

/** One row of a menu, such as the account menu. */
export function ProfileSectionItem({ title, onPress, disabled, tailComponent, style = styles.row }: Props) {
  return (
    <Touchable onPress={onPress} disabled={disabled} style={style}>
      <Text xClass={disabled ? ['Body1', 'gray200', 'flex'] : ['Body1', 'flex']}>{title}</Text>
      {tailComponent ? tailComponent() : <SectionChevron />}
    </Touchable>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', minHeight: 48 } });
