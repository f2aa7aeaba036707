/*
 * Shows a short text with an alert icon in a rounded box, and offers a ready-made notice for
 * deleted doctors.
 */
import AlertCircle from '@tabler/icons/outline/alert-circle.svg';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

export function DoctorNotice({ text, onPress }: { text: string; onPress?: () => void }) {
  return (
    <Touchable onPress={onPress} style={styles.notice}>
      <AlertCircle aria-hidden width={16} height={16} color={Theme.Colors.brand.gray400} />
      <Text xClass={['Label1', 'flexShrink']}>{text}</Text>
    </Touchable>
  );
}

/**
 * Passes no `onPress`, so this notice has no action of its own.
 */
export const DoctorDeletedNotice = () => <DoctorNotice text="This doctor is no longer available" />;

/**
 * `alignSelf` keeps the box as narrow as its content allows, and `maxWidth` keeps it within its
 * parent.
 */
const styles = StyleSheet.create({
  notice: {
    minWidth: 90,
    minHeight: 30,
    maxWidth: '100%',
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    borderRadius: 30,
    backgroundColor: Theme.Colors.brand.default,
  },
});
