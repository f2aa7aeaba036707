/*
 * Draws a decorative row of three emoji icons on a coloured background and hides it from screen
 * readers.
 */
import Chart from 'fluentui-emoji/icons/flat/chart-increasing.svg';
import Arm from 'fluentui-emoji/icons/flat/flexed-biceps-medium.svg';
import Phone from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { sensorProgramColors } from '@/modules/programs/components/ButtonDudeze';

/** The picture of the glucose-sensor programme: a phone reads the sensor on an arm. */
export const SensorPicture = ({ style }: { style: StyleProp<ViewStyle> }) => (
  <View aria-hidden style={[styles.background, style]}>
    <Arm width="28%" height="75%" />
    <Phone width="24%" height="65%" />
    <Chart width="20%" height="55%" />
  </View>
);

/**
 * The icons' heights are percentages of this box, so the box needs a height of its own. The
 * caller's `style` has to provide it, for example through `aspectRatio`.
 */
const styles = StyleSheet.create({
  background: {
    width: '100%',
    maxWidth: 400,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    backgroundColor: sensorProgramColors.yellow,
  },
});
