import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';

export const sensorProgramColors = { navy: '#001489', yellow: '#FFD100', button: '#F8D347' };

/** Looks like a button, but has no press handler. The card that contains this component handles the press. */
export const ButtonDudeze = ({ children }: { children: string }) => (
  <View style={styles.pill}>
    <Text xClass={['textCenter', 'Button2']} style={styles.label}>
      {children}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  pill: {
    width: '100%',
    minWidth: 88,
    minHeight: 36,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 36,
    justifyContent: 'center',
    backgroundColor: sensorProgramColors.button,
  },
  label: { color: sensorProgramColors.navy },
});
