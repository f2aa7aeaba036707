import { StyleSheet, View } from 'react-native';

import { SnackbarConsumer } from '../snackbar/SnackbarConsumer';

/** Where messages show while a modal or a sheet lies over the screen's own. */
export const ModalMessages = () => (
  <View style={styles.edge}>
    <SnackbarConsumer position="top" returnsMessage />
  </View>
);

const styles = StyleSheet.create({
  edge: { position: 'absolute', bottom: 0, left: 0, right: 0, zIndex: 1, pointerEvents: 'box-none' },
});
