/*
 * Builds the style of a box from three layers and renders it as a touchable. The merging is
 * separate from the component, so that `textInputStyle` can get the same look without rendering a
 * `Panel`.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { getValueByKey } from '@/core/values';

import { Touchable, type TouchableProps } from '../buttons/Touchable';
import { Theme } from '../theme/Theme';

type PanelType = keyof typeof Theme.Colors.panel;

/**
 * The wider type allows a lookup with any string, as `type` may be a value that isn't a key.
 */
const panelTypeStyles: Record<string, TextStyle> = Theme.Colors.panel;

const defaultPanelStyle = {
  flexDirection: 'row',
  alignItems: 'center',
  width: '100%',
  padding: 10,
  backgroundColor: Theme.Colors.brand.white,
  borderRadius: Theme.Borders.radius.default,
} satisfies ViewStyle;

export type PanelProps = TouchableProps & {
  /** A key of `Theme.Colors.panel`. Other values have no effect. */
  type?: PanelType | (string & {});
};

export function generateStyle({ type, style }: { type?: string; style?: StyleProp<ViewStyle> }) {
  const typeStyle = getValueByKey(panelTypeStyles, type);
  // Later layers win: a `padding` of 9 in `style` replaces the default 10. `style` may be a nested
  // array, so it must be flattened before it is spread.
  return { panelStyle: { ...defaultPanelStyle, ...typeStyle, ...StyleSheet.flatten(style) } as ViewStyle };
}

/** The rounded box of inputs such as `TextInput` and `Dropdown`. For a card, use `ShadowPanel`. */
export const Panel = memo(function Panel({ type, style, ...touchableProps }: PanelProps) {
  const { panelStyle } = generateStyle({ type, style });
  return <Touchable {...touchableProps} style={panelStyle} />;
});
