import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

import { Theme } from '../theme/Theme';

const { white } = Theme.Colors.brand;
const colors = [`${white}00`, white] as const;

/** Lies behind what floats over a page's end. The page shows through it and can be pressed there, also on a phone. */
export const FadeGradient = () => <LinearGradient colors={colors} style={styles.fade} />;

const styles = StyleSheet.create({ fade: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
