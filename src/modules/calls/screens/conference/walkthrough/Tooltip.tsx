import { type ComponentRef, createContext, type ReactNode, useContext, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Dialog } from '@/components/modal/Dialog';
import { LiveRegion } from '@/components/text/LiveRegion';
import { Theme } from '@/components/theme/Theme';

/** The controls of a call that have a tooltip in a test call. */
export type TargetID = `videocall__${'networkQuality' | 'microphone' | 'audioOutput' | 'camera'}`;

type ViewElement = ComponentRef<typeof View>;
type Frame = { x: number; y: number; width: number; height: number };

export type Targets = Map<TargetID, { element: ViewElement; controlCopy: ReactNode }>;

/** `null` in a call with a doctor, which has no tooltips. */
export const TooltipContext = createContext<{ targets: Targets; activeTarget?: TargetID } | null>(null);

type TargetProps = {
  id: TargetID;
  /** The style of the control while its tooltip is visible. */
  highlightStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/**
 * Wraps a control that has a tooltip. While the tooltip is visible, `TooltipBubbleView` renders a copy of the control
 * in front of the dimmed screen, and this component only keeps the space free.
 */
export function TooltipTarget({ id, highlightStyle, children }: TargetProps) {
  const tooltipContext = useContext(TooltipContext);
  const [size, setSize] = useState<{ width: number; height: number }>();
  if (!tooltipContext) return children;
  const { targets, activeTarget } = tooltipContext;
  const controlCopy = <View style={highlightStyle}>{children}</View>;
  const isReplacedByCopy = activeTarget === id && size !== undefined;
  return (
    <View
      // React calls an inline `ref` function after each render, so `targets` always contains the latest `controlCopy`.
      ref={(element) => {
        if (element) targets.set(id, { element, controlCopy });
        else targets.delete(id);
      }}
      // By default, Android can remove this view from the native layout, and then the view can't be measured.
      collapsable={false}
      onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
      style={isReplacedByCopy ? size : undefined}
    >
      {isReplacedByCopy ? null : children}
    </View>
  );
}

const tooltipDistance = 24;

const measureElement = (element?: ViewElement | null) =>
  new Promise<Frame>((resolve) => {
    element?.measureInWindow((x, y, width, height) => resolve({ x, y, width, height }));
  });

/** `x` and `y` are relative to the tooltip's parent view. */
type HighlightedTarget = Frame & { id: TargetID; controlCopy: ReactNode; spaceBelow: number };

/** Shows a tooltip above or below its control, or in the middle of the screen if no control is active. */
export function TooltipBubbleView({ children }: { children: ReactNode }) {
  const tooltipContext = useContext(TooltipContext);
  const areaRef = useRef<ViewElement>(null);
  const [layoutCount, setLayoutCount] = useState(0);
  const [measuredTarget, setMeasuredTarget] = useState<HighlightedTarget>();

  const { activeTarget, targets } = tooltipContext ?? {};
  // Measure again after each layout, because the target moves when the phone is rotated.
  useEffect(() => {
    const target = activeTarget && targets?.get(activeTarget);
    if (!activeTarget || !target) return;
    const measurements = Promise.all([measureElement(areaRef.current), measureElement(target.element)]);
    void measurements.then(([areaFrame, targetFrame]) => {
      const x = targetFrame.x - areaFrame.x;
      const y = targetFrame.y - areaFrame.y;
      const { width, height } = targetFrame;
      const spaceBelow = areaFrame.height - y - height;
      setMeasuredTarget({ id: activeTarget, controlCopy: target.controlCopy, x, y, width, height, spaceBelow });
    });
  }, [activeTarget, targets, layoutCount]);

  const highlightedTarget = measuredTarget?.id === activeTarget ? measuredTarget : undefined;
  const isTooltipVisible = highlightedTarget || !activeTarget;
  return (
    <Dialog label="Tips" style={styles.dimmedScreen}>
      <View ref={areaRef} collapsable={false} onLayout={() => setLayoutCount((count) => count + 1)} style={styles.area}>
        {highlightedTarget && (
          <View style={[styles.target, { left: highlightedTarget.x, top: highlightedTarget.y }]}>
            {highlightedTarget.controlCopy}
          </View>
        )}
        {isTooltipVisible && (
          <LiveRegion
            style={[
              styles.tooltip,
              highlightedTarget && [styles.tooltipAtTarget, getTooltipPosition(highlightedTarget)],
            ]}
          >
            {children}
          </LiveRegion>
        )}
      </View>
    </Dialog>
  );
}

function getTooltipPosition({ y: spaceAbove, height, spaceBelow }: HighlightedTarget): ViewStyle {
  const isAboveTarget = spaceAbove > spaceBelow;
  if (isAboveTarget) return { bottom: spaceBelow + height + tooltipDistance };
  return { top: spaceAbove + height + tooltipDistance };
}

const styles = StyleSheet.create({
  dimmedScreen: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.8)' },
  area: { flex: 1, justifyContent: 'center' },
  target: { position: 'absolute' },
  tooltip: { marginHorizontal: 20, padding: 20, borderRadius: 15, backgroundColor: Theme.Colors.brand.primary },
  tooltipAtTarget: { position: 'absolute', left: 0, right: 0 },
});
