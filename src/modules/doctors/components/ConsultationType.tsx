import Check from '@tabler/icons/outline/check.svg';
import Cross from '@tabler/icons/outline/x.svg';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { TextClass } from '@/components/text/textClasses';
import { Theme } from '@/components/theme/Theme';

type Props = { name?: string; isAvailable?: boolean; nameClass?: TextClass };

const { active, light } = Theme.Colors.brand;

/** A kind of consultation, ticked or crossed out. */
export function ConsultationType({ name, isAvailable, nameClass = 'Body3' }: Props) {
  if (!name) return null;
  const Mark = isAvailable ? Check : Cross;
  return (
    <View accessible role="img" aria-label={`${name}: ${isAvailable ? 'yes' : 'no'}`} style={styles.row}>
      <Mark width={16} height={16} strokeWidth={4} color={isAvailable ? active : light} />
      <Text xClass={nameClass}>{name}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 4 } });
