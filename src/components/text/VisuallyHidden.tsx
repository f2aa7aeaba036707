/*
 * Gives screen readers a text that takes up only one clipped pixel on the screen.
 */
import { StyleSheet, Text } from 'react-native';

export const VisuallyHidden = ({ children }: { children?: string }) => (
  <Text numberOfLines={1} style={styles.hidden}>
    {children}
  </Text>
);

const styles = StyleSheet.create({ hidden: { position: 'absolute', width: 1, height: 1, overflow: 'hidden' } });
