/*
 * Draws a decorative navy banner with the glucose sensor beside the given SVG, hidden from screen
 * readers. The caller's style comes last and can override the box: a `maxWidth` of 420 gives a
 * height of 420 × 21 / 40 = 220.5.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { sensorProgramColors } from '../components/ButtonDudeze';
import { GlucoseSensor } from '../components/GlucoseSensor';

export const ProgramPicture = ({
  picture: Picture,
  style,
}: {
  picture: ComponentType<SvgProps>;
  style?: ViewStyle;
}) => (
  <View aria-hidden style={[styles.box, style]}>
    <GlucoseSensor size={112} />
    <Picture width={88} height={88} />
  </View>
);

const styles = StyleSheet.create({
  box: {
    width: '100%',
    aspectRatio: 40 / 21,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    justifyContent: 'center',
    gap: 24,
    borderRadius: 8,
    backgroundColor: sensorProgramColors.navy,
  },
});
