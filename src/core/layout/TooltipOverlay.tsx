import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Dialog } from '@/components/modal/Dialog';
import { Theme } from '@/components/theme/Theme';
import { useBackKey } from '@/core/hooks/useBackKey';
import { makeInert } from '@/platform/input/focus';
import { getAppOffsetLeft } from '@/platform/views/column';

import type { TooltipOptions } from './TooltipViewProvider';

const tooltipGap = Theme.Spacing.MEDIUM;

type Props = TooltipOptions & {
  /** Called when the patient presses beside the tooltip or uses the back key. */
  onDismiss: () => void;
};

/**
 * Darkens the app, and shows a copy of one element above the dark background, exactly where the element is. Shows a
 * tooltip above or below the copy, where there is more space.
 */
export function TooltipOverlay({ renderTooltip, focusedComponent: renderElementCopy, layout, onDismiss }: Props) {
  const window = useWindowDimensions();
  useBackKey(onDismiss);

  const { x, y, width, height } = layout;
  // `x` is measured from the edge of the window, but `left` from the edge of the app. They differ in a wide window.
  const left = x - getAppOffsetLeft();
  const spaceAbove = y;
  const spaceBelow = window.height - y - height;
  const tooltipPosition =
    spaceAbove > spaceBelow ? { bottom: window.height - y + tooltipGap } : { top: y + height + tooltipGap };

  return (
    <Dialog style={styles.background}>
      <Pressable onPress={onDismiss} tabIndex={-1} aria-hidden style={StyleSheet.absoluteFill} />
      <View ref={makeInert} aria-hidden style={[styles.elementCopy, { left, top: y, width, height }]}>
        {renderElementCopy()}
      </View>
      <View style={[styles.tooltip, tooltipPosition]}>{renderTooltip()}</View>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  background: { ...StyleSheet.absoluteFill, zIndex: 1000, backgroundColor: Theme.Colors.brand.scrim },
  // Presses go through to the `Pressable`, which closes the tooltip.
  elementCopy: { position: 'absolute', pointerEvents: 'none' },
  tooltip: { position: 'absolute', left: Theme.Spacing.LARGE, right: Theme.Spacing.LARGE, pointerEvents: 'box-none' },
});
