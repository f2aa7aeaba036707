import { memo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { getOwnEntry } from '@/core/values';

import { Touchable, type TouchableProps } from '../buttons/Touchable';
import { Theme } from '../theme/Theme';

const { panel } = Theme.Colors;

type PanelType = keyof typeof panel;

const defaultPanelStyle = {
  flexDirection: 'row',
  alignItems: 'center',
  width: '100%',
  padding: 10,
  backgroundColor: Theme.Colors.brand.white,
  borderRadius: Theme.Borders.radius.default,
} satisfies ViewStyle;

export type PanelProps = TouchableProps & {
  /** Which of the palette's panel looks; an unknown one changes nothing. */
  type?: PanelType | (string & {});
};

const looks: Record<string, TextStyle> = panel;

export function generateStyle({ type, style }: { type?: string; style?: StyleProp<ViewStyle> }) {
  const look = getOwnEntry(looks, type);
  return { panelStyle: { ...defaultPanelStyle, ...look, ...StyleSheet.flatten(style) } as ViewStyle };
}

/** A rounded box that can be pressed. */
export const Panel = memo(function Panel({ type, style, ...rest }: PanelProps) {
  return <Touchable {...rest} style={generateStyle({ type, style }).panelStyle} />;
});
