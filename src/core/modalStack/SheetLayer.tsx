import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { SnackbarConsumer } from '../snackbar/SnackbarConsumer';
import { ModalStackProvider } from './ModalStackProvider';

/** A sheet lies over the app's own modals and messages. As its `containerComponent` this draws them over the sheet. */
export const SheetLayer = ({ children }: PropsWithChildren) => (
  <View style={StyleSheet.absoluteFill}>
    <ModalStackProvider>
      {children}
      <View style={styles.messages}>
        <SnackbarConsumer position="top" />
      </View>
    </ModalStackProvider>
  </View>
);

const styles = StyleSheet.create({
  messages: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
});
