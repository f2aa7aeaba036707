import Cloud from '@tabler/icons/filled/cloud.svg';
import Dots from '@tabler/icons/outline/grain.svg';
import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';

const CloudPositions = [
  { left: -14, bottom: 34 },
  { right: -8, top: -18 },
  { right: -22, top: 89 },
];

const DotsPositions = [
  { left: 4, top: 4 },
  { left: 62, bottom: 50 },
  { right: 58, top: -4 },
  { right: 4, top: 52 },
];

export const Decorations = () => (
  <View aria-hidden style={[StyleSheet.absoluteFill, styles.background]}>
    {CloudPositions.map((position) => (
      <View key={JSON.stringify(position)} style={[styles.decoration, position]}>
        <Cloud width={56} height={56} color="white" />
      </View>
    ))}
    {DotsPositions.map((position) => (
      <View key={JSON.stringify(position)} style={[styles.decoration, position]}>
        <Dots width={16} height={16} color="#B5DCFA" />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  background: { overflow: 'hidden', borderRadius: Theme.Borders.radius.default, pointerEvents: 'none' },
  decoration: { position: 'absolute' },
});
