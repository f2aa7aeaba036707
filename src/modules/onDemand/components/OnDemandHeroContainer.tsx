import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Looping } from '@/components/widgets/motion/Looping';
import { Pulser } from '@/components/widgets/motion/Pulser';
import { useInFront } from '@/core/hooks/useInFront';

type Colors = { outer: string; disc: string; rings: string; gradient?: [string, string] };

const deep = (color: string): Colors => ({ outer: `${color}33`, disc: color, rings: color });

const ODHeroContainerConfigs = {
  default: { outer: '#F1F1FC', disc: '#F8F8FE', rings: 'rgba(115,111,220,0.5)' },
  danger: { outer: '#FCEAEA', disc: '#FEF5F5', rings: 'rgba(218,37,37,0.5)' },
  neutral: { outer: '#F7F7F7', disc: '#FBFBFB', rings: 'rgba(165,165,165,0.5)' },
  success: { outer: '#EAFAF3', disc: '#F5FDF9', rings: 'rgba(37,202,133,0.5)' },
  dangerDeep: deep(Theme.Colors.brand.crimson),
  purpleDeep: deep(Theme.Colors.brand.purple),
  successDeep: deep('#24C984'),
  brand: { ...deep(Theme.Colors.brand.primary), gradient: [Theme.Colors.brand.primary, Theme.Colors.brand.purple] },
  successTranslucent: { outer: '#EAFAF380', disc: '#F5FDF980', rings: 'rgba(37,202,133,0.5)' },
} satisfies Record<string, Colors>;

type Style = StyleProp<ViewStyle>;

type Props = {
  backgroundType?: keyof typeof ODHeroContainerConfigs;
  externalStyle?: Style;
  externalRingStyle?: Style;
  externalPulseStyle?: Style;
  externalPulseDuration?: number;
  /** The period of each of the five rings. */
  externalRingDurationConfig?: number[];
  children?: ReactNode;
};

const ringDelays = [0, 500, 1000, 1600, 275];

/** A circle with a pulsing disc, from which rings spread. */
export function OnDemandHeroContainer(props: Props) {
  const { backgroundType = 'default', externalPulseDuration = 1300, externalRingDurationConfig = [] } = props;
  const { outer, disc, rings, gradient }: Colors = ODHeroContainerConfigs[backgroundType];
  // Out of sight the rings rest.
  const delays = useInFront() ? ringDelays : [];
  return (
    <View style={[styles.outer, { backgroundColor: outer }, props.externalStyle]}>
      {delays.map((delay, place) => (
        <RingAura
          key={delay}
          delay={delay}
          durationConstant={externalRingDurationConfig[place]}
          containerStyle={[{ backgroundColor: rings }, props.externalRingStyle]}
        />
      ))}
      <Pulser
        duration={externalPulseDuration}
        containerStyle={[styles.disc, { backgroundColor: disc }, props.externalPulseStyle]}
      >
        {gradient && <LinearGradient colors={gradient} start={[0, 0]} end={[1, 1]} style={StyleSheet.absoluteFill} />}
      </Pulser>
      <View style={styles.middle}>{props.children}</View>
    </View>
  );
}

type RingProps = { delay?: number; durationConstant?: number; containerStyle?: Style };

/** Each ring has a pace and a reach of its own, so that they never fall into step. */
function RingAura({ delay = 800, durationConstant = 3000, containerStyle }: RingProps) {
  const [{ chance, frames }] = useState(() => {
    const random = Math.random();
    const at = (offset: number) => ({ offset, scale: offset * (3.5 + random / 2), opacity: Math.max(0, 0.8 - offset) });
    return { chance: random, frames: [0, 0.8, 1].map(at) };
  });
  return (
    <Looping
      frames={frames}
      delay={delay}
      duration={durationConstant + 300 * chance}
      style={[styles.ring, containerStyle]}
    />
  );
}

const circle = (side: number) => ({ width: side, height: side, borderRadius: side / 2 });
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  outer: { ...circle(175), ...centred },
  ring: { ...circle(80), position: 'absolute', pointerEvents: 'none' },
  disc: { ...circle(105), position: 'absolute', overflow: 'hidden' },
  middle: { width: 105, height: 105, ...centred },
});
