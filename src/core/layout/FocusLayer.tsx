import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Dialog } from '@/components/modal/Dialog';
import { Theme } from '@/components/theme/Theme';
import { useBackKey } from '@/core/hooks/useBackKey';
import { makeInert } from '@/platform/input/focus';
import { getAppLeft } from '@/platform/views/column';

import type { FocusedTooltip } from './TooltipViewProvider';

const gap = Theme.Spacing.MEDIUM;

type Props = FocusedTooltip & {
  /** A press beside the tooltip, or the back key. */
  onLeave: () => void;
};

/** Dims the app but for one element, and explains that on the side with more room. */
export function FocusLayer({ renderTooltip, focusedComponent, layout, onLeave }: Props) {
  const window = useWindowDimensions();
  useBackKey(onLeave);

  const { x, y, width, height } = layout;
  const isAbove = y > window.height - y - height;
  const place = isAbove ? { bottom: window.height - y + gap } : { top: y + height + gap };

  return (
    <Dialog style={styles.layer}>
      <Pressable onPress={onLeave} tabIndex={-1} aria-hidden style={StyleSheet.absoluteFill} />
      <View ref={makeInert} aria-hidden style={[styles.focused, { left: x - getAppLeft(), top: y, width, height }]}>
        {focusedComponent()}
      </View>
      <View style={[styles.tooltip, place]}>{renderTooltip()}</View>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 1000, backgroundColor: Theme.Colors.brand.scrim },
  // It is only looked at: a press on it counts as one beside the tooltip.
  focused: { position: 'absolute', pointerEvents: 'none' },
  tooltip: { position: 'absolute', left: Theme.Spacing.LARGE, right: Theme.Spacing.LARGE, pointerEvents: 'box-none' },
});
