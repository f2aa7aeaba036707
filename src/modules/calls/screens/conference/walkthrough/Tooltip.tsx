import { type ComponentRef, createContext, type ReactNode, useContext, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Dialog } from '@/components/modal/Dialog';
import { LiveRegion } from '@/components/text/LiveRegion';
import { Theme } from '@/components/theme/Theme';

export type TargetID = `videocall__${'networkQuality' | 'microphone' | 'audioOutput' | 'camera'}`;

type Box = ComponentRef<typeof View>;
type Frame = { x: number; y: number; width: number; height: number };

export type Targets = Map<TargetID, { view: Box; copy: ReactNode }>;

/** The controls that a tip can point at, and the one that it points at now. Only a test call has them. */
export const TooltipContext = createContext<{ targets: Targets; shown?: TargetID } | null>(null);

type TargetProps = { id: TargetID; spotStyle?: StyleProp<ViewStyle>; children: ReactNode };

/** While its tip is shown, the control is drawn above the dimmed screen, and only keeps its place here. */
export function TooltipTarget({ id, spotStyle, children }: TargetProps) {
  const tooltip = useContext(TooltipContext);
  const [size, setSize] = useState<{ width: number; height: number }>();
  if (!tooltip) return children;
  const register = (view: Box | null) => {
    if (view) tooltip.targets.set(id, { view, copy: <View style={spotStyle}>{children}</View> });
    else tooltip.targets.delete(id);
  };
  const isShown = tooltip.shown === id && size;
  return (
    <View
      ref={register}
      collapsable={false}
      onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
      style={isShown ? size : undefined}
    >
      {isShown ? null : children}
    </View>
  );
}

const gap = 24;

const measure = (view?: Box | null) =>
  new Promise<Frame>((resolve) => view?.measureInWindow((x, y, width, height) => resolve({ x, y, width, height })));

/** Dims the screen and draws the tip beside its control, on the side with more room; without a control in the middle. */
export function TooltipBubbleView({ children }: { children: ReactNode }) {
  const tooltip = useContext(TooltipContext);
  const area = useRef<Box>(null);
  const [layouts, setLayouts] = useState(0);
  const [spot, setSpot] = useState<Frame & { id: TargetID; copy: ReactNode; roomBelow: number }>();

  const { shown, targets } = tooltip ?? {};
  // A new layout moves the control.
  useEffect(() => {
    const target = shown && targets?.get(shown);
    if (!shown || !target) return;
    void Promise.all([measure(area.current), measure(target.view)]).then(([outer, inner]) => {
      const y = inner.y - outer.y;
      setSpot({
        ...inner,
        id: shown,
        copy: target.copy,
        x: inner.x - outer.x,
        y,
        roomBelow: outer.height - y - inner.height,
      });
    });
  }, [shown, targets, layouts]);

  const at = spot?.id === shown ? spot : undefined;
  const place =
    at && (at.y > at.roomBelow ? { bottom: at.roomBelow + at.height + gap } : { top: at.y + at.height + gap });
  return (
    <Dialog label="Tips" style={styles.cover}>
      <View ref={area} collapsable={false} onLayout={() => setLayouts((count) => count + 1)} style={styles.area}>
        {at && <View style={[styles.spot, { left: at.x, top: at.y }]}>{at.copy}</View>}
        {(at || !shown) && <LiveRegion style={[styles.bubble, place && [styles.placed, place]]}>{children}</LiveRegion>}
      </View>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.8)' },
  area: { flex: 1, justifyContent: 'center' },
  spot: { position: 'absolute' },
  bubble: { marginHorizontal: 20, padding: 20, borderRadius: 15, backgroundColor: Theme.Colors.brand.primary },
  placed: { position: 'absolute', left: 0, right: 0 },
});
