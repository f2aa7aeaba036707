import { type ComponentType, type ReactNode, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { useTimeout } from '@/core/hooks/timers';

import { MicTest } from './MicTest';
import { type TargetID, type Targets, TooltipBubbleView, TooltipContext } from './Tooltip';

type Step = { target?: TargetID; title: string; text: string; Extra?: ComponentType };

const steps: Step[] = [
  {
    target: 'videocall__networkQuality',
    title: 'Check your connection',
    text: 'Pick a nice quiet place with strong Wi-Fi signal.',
  },
  {
    target: 'videocall__microphone',
    title: "Let's test your microphone!",
    text: 'This button allows you to turn your microphone on or off.',
    Extra: MicTest,
  },
  {
    target: 'videocall__audioOutput',
    title: 'Audio Switch',
    text: "This button allows you to toggle between an earpiece and your device's loudspeaker!",
  },
  {
    target: 'videocall__camera',
    title: 'Wave to the camera',
    text: 'You should be able to see video from your selected camera.',
  },
  {
    title: "Looks like you're ready for a call",
    text: 'But before you leave the Test Call, you may also want to try tapping the chat button and attach a file.',
  },
];

/** Milliseconds for the controls to find their places, and then for the first tip. */
const settlingTime = 800;

/** Leads through the controls of the test call, one tip after the other. */
export function WalkthroughConductor({ children }: { children: ReactNode }) {
  const [targets] = useState<Targets>(() => new Map());
  const [current, setCurrent] = useState(-1);
  useTimeout(settlingTime, () => setCurrent(0));
  const step = steps[current];
  const tooltip = useMemo(() => ({ targets, shown: step?.target }), [targets, step]);

  return (
    <TooltipContext value={tooltip}>
      {children}
      {current < 0 && (
        <View style={styles.waiting}>
          <ActivityLoaderScreen>
            <Text xClass="white" style={styles.waitingWords}>
              Loading tips...
            </Text>
          </ActivityLoaderScreen>
        </View>
      )}
      {step && (
        <TooltipBubbleView>
          <Text role="heading" xClass={['_subheadMedium', 'whiteColor', 'mb10']}>
            {step.title}
          </Text>
          <Text xClass={['_bodyRegular', 'whiteColor']}>{step.text}</Text>
          {step.Extra && <step.Extra />}
          <View style={styles.buttons}>
            {current === 0 && <Pill title="Skip" isPlain onPress={() => setCurrent(steps.length)} />}
            <Pill title={step === steps.at(-1) ? 'Ok' : 'Next'} onPress={() => setCurrent(current + 1)} />
          </View>
        </TooltipBubbleView>
      )}
    </TooltipContext>
  );
}

function Pill({ title, isPlain, onPress }: { title: string; isPlain?: boolean; onPress(): void }) {
  return (
    <Touchable onPress={onPress} style={[styles.pill, !isPlain && styles.framed]}>
      <Text xClass={['textCenter', 'Label1', 'whiteColor']}>{title}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  waiting: { ...StyleSheet.absoluteFill, backgroundColor: Theme.Colors.brand.scrim },
  waitingWords: { marginTop: 10 },
  buttons: { flexDirection: 'row', marginTop: 20 },
  pill: { flex: 1, minWidth: 100, height: 40, justifyContent: 'center', borderRadius: 30 },
  framed: { borderWidth: 1, borderColor: 'white' },
});
