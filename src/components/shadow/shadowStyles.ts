/*
 * Defines the card shadow, the default card built on it, and the highlight of an active panel.
 */
import { Platform, type ViewStyle } from 'react-native';

import { Theme } from '../theme/Theme';

const { brand } = Theme.Colors;

export const shadow: ViewStyle = { backgroundColor: brand.white, boxShadow: '0px 0px 15px rgba(0, 0, 0, 0.1)' };

export const defaultStyle: ViewStyle = { ...shadow, borderRadius: Theme.Borders.radius.default };

/**
 * The suffix `59` is a hexadecimal alpha value: 89 of 255, about 35%.
 */
export const PanelActive: ViewStyle = Platform.select({
  ios: { boxShadow: `0px 0px 8px ${brand.active}59` },
  default: { borderWidth: 1, borderColor: brand.active },
});
