import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { ModalMessages } from './ModalMessages';
import { ModalStackProvider } from './ModalStackProvider';

/** A sheet lies over the app's own modals and messages. As its `containerComponent` this draws them over the sheet. */
export const SheetLayer = ({ children }: PropsWithChildren) => (
  <View style={StyleSheet.absoluteFill}>
    <ModalStackProvider>
      {children}
      <ModalMessages />
    </ModalStackProvider>
  </View>
);
