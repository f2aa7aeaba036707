import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Looping } from '@/components/widgets/motion/Looping';
import { Pulser } from '@/components/widgets/motion/Pulser';
import { useIsFocused } from '@/core/hooks/useIsFocused';

type Colors = { outer: string; disc: string; rings: string; gradient?: [string, string] };

/** Creates the colors for a background with an opaque disc and opaque rings. */
const createDeepColors = (color: string): Colors => ({ outer: `${color}33`, disc: color, rings: color });

const ODHeroContainerConfigs = {
  default: { outer: '#F1F1FC', disc: '#F8F8FE', rings: 'rgba(115,111,220,0.5)' },
  danger: { outer: '#FCEAEA', disc: '#FEF5F5', rings: 'rgba(218,37,37,0.5)' },
  neutral: { outer: '#F7F7F7', disc: '#FBFBFB', rings: 'rgba(165,165,165,0.5)' },
  success: { outer: '#EAFAF3', disc: '#F5FDF9', rings: 'rgba(37,202,133,0.5)' },
  dangerDeep: createDeepColors(Theme.Colors.brand.crimson),
  purpleDeep: createDeepColors(Theme.Colors.brand.purple),
  successDeep: createDeepColors('#24C984'),
  brand: {
    ...createDeepColors(Theme.Colors.brand.primary),
    gradient: [Theme.Colors.brand.primary, Theme.Colors.brand.purple],
  },
  successTranslucent: { outer: '#EAFAF380', disc: '#F5FDF980', rings: 'rgba(37,202,133,0.5)' },
} satisfies Record<string, Colors>;

type Style = StyleProp<ViewStyle>;

type Props = {
  backgroundType?: keyof typeof ODHeroContainerConfigs;
  externalStyle?: Style;
  externalRingStyle?: Style;
  externalPulseStyle?: Style;
  externalPulseDuration?: number;
  /** The approximate duration of each ring's animation, in milliseconds. */
  externalRingDurationConfig?: number[];
  children?: ReactNode;
};

const ringDelaysMs = [0, 500, 1000, 1600, 275];

/** A circle with an animated background: a pulsing disc, and rings that expand from it. */
export function OnDemandHeroContainer(props: Props) {
  const { backgroundType = 'default', externalPulseDuration = 1300, externalRingDurationConfig = [] } = props;
  const {
    outer: outerColor,
    disc: discColor,
    rings: ringColor,
    gradient: gradientColors,
  }: Colors = ODHeroContainerConfigs[backgroundType];
  const isScreenFocused = useIsFocused();
  const visibleRingDelays = isScreenFocused ? ringDelaysMs : [];
  return (
    <View style={[styles.outer, { backgroundColor: outerColor }, props.externalStyle]}>
      {visibleRingDelays.map((delay, index) => (
        <RingAura
          key={delay}
          delay={delay}
          durationConstant={externalRingDurationConfig[index]}
          containerStyle={[{ backgroundColor: ringColor }, props.externalRingStyle]}
        />
      ))}
      <Pulser
        duration={externalPulseDuration}
        containerStyle={[styles.disc, { backgroundColor: discColor }, props.externalPulseStyle]}
      >
        {gradientColors && (
          <LinearGradient colors={gradientColors} start={[0, 0]} end={[1, 1]} style={StyleSheet.absoluteFill} />
        )}
      </Pulser>
      <View style={styles.content}>{props.children}</View>
    </View>
  );
}

type RingProps = {
  delay?: number;
  durationConstant?: number;
  containerStyle?: Style;
};

const maxAdditionalDurationMs = 300;

/** Each ring has a random duration and final size, so that the rings differ. */
function RingAura({ delay = 800, durationConstant: minDurationMs = 3000, containerStyle }: RingProps) {
  const [randomFactor] = useState(() => Math.random());
  const [frames] = useState(() => {
    const finalScale = 3.5 + randomFactor / 2;
    return [
      { offset: 0, scale: 0, opacity: 0.8 },
      // The ring has faded out, and stays invisible until the animation starts again.
      { offset: 0.8, scale: 0.8 * finalScale, opacity: 0 },
      { offset: 1, scale: finalScale, opacity: 0 },
    ];
  });
  return (
    <Looping
      frames={frames}
      delay={delay}
      duration={minDurationMs + maxAdditionalDurationMs * randomFactor}
      style={[styles.ring, containerStyle]}
    />
  );
}

const createCircle = (diameter: number) => ({ width: diameter, height: diameter, borderRadius: diameter / 2 });
const centered = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  outer: { ...createCircle(175), ...centered },
  ring: { ...createCircle(80), position: 'absolute', pointerEvents: 'none' },
  disc: { ...createCircle(105), position: 'absolute', overflow: 'hidden' },
  content: { width: 105, height: 105, ...centered },
});
