/*
 * Gathers the colours, measures, shadows, fonts and style functions into one object, so that
 * components need a single import. It is built once, so sizes computed from the window don't
 * follow later changes.
 */
import { Borders } from './Borders';
import { Colors } from './Colors';
import { Shadows } from './Shadows';
import { Spacing } from './Spacing';
import { decimalToHex, spreadStyle, typeStyles } from './styleFunctions';
import { Typography } from './Typography';

export const Theme = {
  Borders,
  Colors,
  Heights: { large: 50, normal: 40, small: 32, extraSmall: 30, tiny: 25, bottomTabBar: 0 },
  SafeAreaView: { flex: 1, padding: Spacing.BASE },
  ScrollView: { backgroundColor: Colors.scrollView.backgroundColor },
  Spacing,
  Typography,
  Shadows,
  activeOpacity: 0.8,
  spreadStyle,
  decimalToHex,
  typeStyles,
};
