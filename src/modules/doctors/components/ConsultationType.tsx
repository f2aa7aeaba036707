/*
 * Shows one kind of consultation in a row, with a check mark if it is available and a cross if it
 * isn't.
 */
import Check from '@tabler/icons/outline/check.svg';
import Cross from '@tabler/icons/outline/x.svg';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { TextClass } from '@/components/text/textClasses';
import { Theme } from '@/components/theme/Theme';

type Props = { name?: string; isAvailable?: boolean; nameClass?: TextClass };

const { active: availableColor, light: unavailableColor } = Theme.Colors.brand;

export function ConsultationType({ name, isAvailable, nameClass = 'Body3' }: Props) {
  // Without a name, the row takes up no space.
  if (!name) return null;
  const Icon = isAvailable ? Check : Cross;
  // The icon shows the availability only visually, so the label says it in words, such as "Online:
  // yes". A missing `isAvailable` counts as "no".
  const label = `${name}: ${isAvailable ? 'yes' : 'no'}`;
  return (
    <View accessible role="img" aria-label={label} style={styles.row}>
      <Icon width={16} height={16} strokeWidth={4} color={isAvailable ? availableColor : unavailableColor} />
      <Text xClass={nameClass}>{name}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 4 } });
