import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Looping } from '@/components/widgets/motion/Looping';
import { Pulser } from '@/components/widgets/motion/Pulser';
import { useIsFocused } from '@/core/hooks/useIsFocused';

type Colors = { outer: string; disc: string; rings: string; gradient?: [string, string] };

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
  /** The animation duration of each of the five rings, in milliseconds. */
  externalRingDurationConfig?: number[];
  children?: ReactNode;
};

const ringDelays = [0, 500, 1000, 1600, 275];

/** A circle with a pulsing disc and expanding rings behind its children. */
export function OnDemandHeroContainer(props: Props) {
  const { backgroundType = 'default', externalPulseDuration = 1300, externalRingDurationConfig = [] } = props;
  const { outer, disc, rings, gradient }: Colors = ODHeroContainerConfigs[backgroundType];
  const isScreenFocused = useIsFocused();
  const visibleRingDelays = isScreenFocused ? ringDelays : [];
  return (
    <View style={[styles.outer, { backgroundColor: outer }, props.externalStyle]}>
      {visibleRingDelays.map((delay, index) => (
        <RingAura
          key={delay}
          delay={delay}
          durationConstant={externalRingDurationConfig[index]}
          containerStyle={[{ backgroundColor: rings }, props.externalRingStyle]}
        />
      ))}
      <Pulser
        duration={externalPulseDuration}
        containerStyle={[styles.disc, { backgroundColor: disc }, props.externalPulseStyle]}
      >
        {gradient && <LinearGradient colors={gradient} start={[0, 0]} end={[1, 1]} style={StyleSheet.absoluteFill} />}
      </Pulser>
      <View style={styles.content}>{props.children}</View>
    </View>
  );
}

type RingProps = { delay?: number; durationConstant?: number; containerStyle?: Style };

/** An expanding ring. The duration and final size are random, so that the rings don't move in sync. */
function RingAura({ delay = 800, durationConstant = 3000, containerStyle }: RingProps) {
  const [randomFactor] = useState(() => Math.random());
  const [frames] = useState(() => {
    const finalScale = 3.5 + randomFactor / 2;
    return [0, 0.8, 1].map((offset) => ({
      offset,
      scale: offset * finalScale,
      opacity: Math.max(0, 0.8 - offset),
    }));
  });
  return (
    <Looping
      frames={frames}
      delay={delay}
      duration={durationConstant + 300 * randomFactor}
      style={[styles.ring, containerStyle]}
    />
  );
}

const circle = (diameter: number) => ({ width: diameter, height: diameter, borderRadius: diameter / 2 });
const centered = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  outer: { ...circle(175), ...centered },
  ring: { ...circle(80), position: 'absolute', pointerEvents: 'none' },
  disc: { ...circle(105), position: 'absolute', overflow: 'hidden' },
  content: { width: 105, height: 105, ...centered },
});
