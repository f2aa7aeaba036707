import { StyleSheet, Text } from 'react-native';

/** Words for a screen reader alone. */
export const VisuallyHidden = ({ children }: { children?: string }) => (
  <Text numberOfLines={1} style={styles.unseen}>
    {children}
  </Text>
);

const styles = StyleSheet.create({ unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden' } });
