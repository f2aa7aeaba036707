import Phone from '@tabler/icons/filled/phone.svg';
import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';

type Props = { size: number; color?: string; endsCall?: boolean };

/** A handset on a disc: lifted, or laid down on red. */
export function CallSign({ size, endsCall, color = Theme.Colors.brand.crimson }: Props) {
  return (
    <View aria-hidden style={[styles.disc, { width: size, height: size, backgroundColor: color }]}>
      <View style={endsCall && styles.down}>
        <Phone width={size / 2} height={size / 2} color="white" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center', borderRadius: 100 },
  down: { transform: [{ rotate: '135deg' }] },
});
