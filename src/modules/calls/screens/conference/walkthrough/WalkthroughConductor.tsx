/*
 * Leads the user through the controls of a test call by laying one tooltip at a time over the
 * screen passed as `children`. A timer lifts the loading cover, and from then on an index into a
 * fixed list picks the tooltip. The context hands the active target down, so that the matching
 * `TooltipTarget` gives way to its highlighted copy while `TooltipBubbleView` places the text next
 * to it. The targets register themselves in a shared map, which the bubble reads to measure them.
 * When the index has passed the end of the list, only `children` remain.
 */
import { type ComponentType, type ReactNode, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { useTimeout } from '@/core/hooks/timers';

import { MicTest } from './MicTest';
import { type TargetID, type Targets, TooltipBubbleView, TooltipContext } from './Tooltip';

type Tooltip = {
  /** The control that the tooltip explains. */
  target?: TargetID;
  title: string;
  text: string;
  /**
   * A component rather than an element, so it is mounted only while its own tooltip is shown, and
   * unmounted by a press on "Next".
   */
  ExtraContent?: ComponentType;
};

/**
 * The array order is the display order. Each `target` must belong to a mounted `TooltipTarget`:
 * without an entry in the map, `TooltipBubbleView` dims the screen but hides the bubble, and the
 * buttons with it. The last entry has no target, so its bubble needs no measuring.
 */
const tooltips: Tooltip[] = [
  {
    target: 'videocall__networkQuality',
    title: 'Check your connection',
    text: 'Pick a nice quiet place with strong Wi-Fi signal.',
  },
  {
    target: 'videocall__microphone',
    title: "Let's test your microphone!",
    text: 'This button allows you to turn your microphone on or off.',
    ExtraContent: MicTest,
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

/** The first tooltip waits until the controls have their final positions. */
const firstTooltipDelayMs = 800;

/** Explains the controls of a test call, one tooltip after the other. */
export function WalkthroughConductor({ children }: { children: ReactNode }) {
  // One map for the lifetime of the component. The `ref` functions of the targets change it in
  // place, which causes no render.
  const [targets] = useState<Targets>(() => new Map());
  const [isLoading, setIsLoading] = useState(true);
  useTimeout(firstTooltipDelayMs, () => setIsLoading(false));
  const [tooltipIndex, setTooltipIndex] = useState(0);
  // The index becomes 5, one past the last tooltip at 4, which is the same state as after "Ok" on
  // the last tooltip.
  const closeTooltips = () => setTooltipIndex(tooltips.length);
  // `undefined` after the last tooltip.
  const tooltip = isLoading ? undefined : tooltips[tooltipIndex];
  const isFirstTooltip = tooltipIndex === 0;
  const isLastTooltip = tooltipIndex === tooltips.length - 1;
  // A new object here would make all consumers of the context render again, so it changes only
  // with the tooltip. During loading, `activeTarget` is `undefined` and the controls stay in their
  // places.
  const contextValue = useMemo(() => ({ targets, activeTarget: tooltip?.target }), [targets, tooltip]);

  return (
    <TooltipContext value={contextValue}>
      {children}
      {isLoading && (
        <View style={styles.loading}>
          <ActivityLoaderScreen>
            <Text xClass="white" style={styles.loadingText}>
              Loading tips...
            </Text>
          </ActivityLoaderScreen>
        </View>
      )}
      {tooltip && (
        <TooltipBubbleView>
          <Text role="heading" xClass={['_subheadMedium', 'whiteColor', 'mb10']}>
            {tooltip.title}
          </Text>
          <Text xClass={['_bodyRegular', 'whiteColor']}>{tooltip.text}</Text>
          {tooltip.ExtraContent && <tooltip.ExtraContent />}
          <View style={styles.buttons}>
            {isFirstTooltip && <TooltipButton title="Skip" onPress={closeTooltips} />}
            <TooltipButton
              title={isLastTooltip ? 'Ok' : 'Next'}
              hasBorder
              onPress={() => setTooltipIndex(tooltipIndex + 1)}
            />
          </View>
        </TooltipBubbleView>
      )}
    </TooltipContext>
  );
}

function TooltipButton({ title, hasBorder, onPress }: { title: string; hasBorder?: boolean; onPress(): void }) {
  return (
    <Touchable onPress={onPress} style={[styles.button, hasBorder && styles.border]}>
      <Text xClass={['textCenter', 'Label1', 'whiteColor']}>{title}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  loading: { ...StyleSheet.absoluteFill, backgroundColor: Theme.Colors.brand.scrim },
  loadingText: { marginTop: 10 },
  buttons: { flexDirection: 'row', marginTop: 20 },
  button: { flex: 1, minWidth: 100, height: 40, justifyContent: 'center', borderRadius: 30 },
  border: { borderWidth: 1, borderColor: 'white' },
});
