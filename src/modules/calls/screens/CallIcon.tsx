import Phone from '@tabler/icons/filled/phone.svg';
import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';

type Props = { size: number; color?: string; isHangUp?: boolean };

export function CallIcon({ size, isHangUp, color = Theme.Colors.brand.crimson }: Props) {
  return (
    <View aria-hidden style={[styles.circle, { width: size, height: size, backgroundColor: color }]}>
      <View style={isHangUp && styles.hangUpIcon}>
        <Phone width={size / 2} height={size / 2} color="white" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', borderRadius: 100 },
  hangUpIcon: { transform: [{ rotate: '135deg' }] },
});
