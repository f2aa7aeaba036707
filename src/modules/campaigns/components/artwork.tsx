import Check from '@tabler/icons/outline/check.svg';
import Endless from '@tabler/icons/outline/infinity.svg';
import Shield from '@tabler/icons/outline/shield-heart.svg';
import { LinearGradient } from 'expo-linear-gradient';
import Dove from 'fluentui-emoji/icons/flat/dove.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

const green = '#10BF7A';

type Placed = { style?: ViewStyle };

export const Ornament = ({ style, children }: Placed & { children: ReactNode }) => (
  <View aria-hidden style={[styles.ornament, style]}>
    {children}
  </View>
);

export const CircleOutline = ({ style }: Placed) => (
  <Ornament style={{ width: 336, height: 251, ...style }}>
    <Svg width={336} height={251} fill="none" stroke="white" strokeOpacity={0.25}>
      {[70, 97, 124].map((radius) => (
        <Circle key={radius} cx={190} cy={125} r={radius} />
      ))}
    </Svg>
  </Ornament>
);

export const CircleBirdie = ({ style, size }: Placed & { size: number }) => (
  <Ornament style={{ ...styles.disc, width: size, height: size, ...style }}>
    <Dove width={size * 0.36} height={size * 0.36} />
  </Ornament>
);

/** Both fill their parent. */
export const AutismGround = () => <LinearGradient colors={['#736FDC', '#1C9EF9']} style={StyleSheet.absoluteFill} />;

export const STIGround = () => (
  <View style={[StyleSheet.absoluteFill, { backgroundColor: green }]}>
    <Ornament style={styles.background}>
      <Shield width={150} height={150} color="white" strokeWidth={1.2} />
    </Ornament>
    <LinearGradient colors={[green, `${green}00`]} start={[0, 0]} end={[0.5, 0]} style={StyleSheet.absoluteFill} />
  </View>
);

export const CheckSign = () => (
  <View aria-hidden style={[styles.sign, { paddingBottom: 4 }]}>
    <Check width={34} height={26} viewBox="3.5 5.5 18 13" color="white" strokeWidth={2.6} />
  </View>
);

export const InfinitySign = () => (
  <View aria-hidden style={styles.sign}>
    <Endless width={68} height={30} viewBox="1.5 7 22.7 10" color="white" strokeWidth={1.6} />
  </View>
);

export const shadowed = (textShadowColor = 'rgba(0,0,0,0.15)') => ({
  color: 'white',
  textShadowColor,
  textShadowRadius: 1,
  textShadowOffset: { width: 0, height: 1 },
});

const styles = StyleSheet.create({
  ornament: { position: 'absolute', pointerEvents: 'none' },
  disc: { alignItems: 'center', justifyContent: 'center', borderRadius: 999, backgroundColor: '#FFFFFF1F' },
  background: {
    top: 0,
    right: -10,
    width: 175,
    height: 162,
    alignItems: 'flex-end',
    justifyContent: 'center',
    opacity: 0.25,
  },
  sign: { height: 32, justifyContent: 'flex-end' },
});
