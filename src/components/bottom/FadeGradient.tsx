import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

import { Theme } from '../theme/Theme';

const { white } = Theme.Colors.brand;
const transparentWhite = `${white}00`;
const gradientColors = [transparentWhite, white] as const;

/** A background for floating elements. The content behind the gradient fades out, but can still be pressed. */
export const FadeGradient = () => <LinearGradient colors={gradientColors} style={styles.gradient} />;

const styles = StyleSheet.create({ gradient: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
