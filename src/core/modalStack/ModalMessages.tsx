import { StyleSheet, View } from 'react-native';

import { SnackbarConsumer } from '../snackbar/SnackbarConsumer';

/** Shows messages above modals and sheets, which cover the screen's own messages. */
export const ModalMessages = () => (
  <View style={styles.windowBottom}>
    <SnackbarConsumer position="top" isOverlay />
  </View>
);

const styles = StyleSheet.create({
  windowBottom: { position: 'absolute', bottom: 0, left: 0, right: 0, zIndex: 1, pointerEvents: 'box-none' },
});
