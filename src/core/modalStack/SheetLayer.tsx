import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { ModalMessages } from './ModalMessages';
import { ModalStackProvider } from './ModalStackProvider';

/**
 * The `containerComponent` of a bottom sheet. A sheet covers the modals and messages of the app, so this component
 * shows them above the sheet.
 */
export const SheetLayer = ({ children }: PropsWithChildren) => (
  <View style={StyleSheet.absoluteFill}>
    <ModalStackProvider>
      {children}
      <ModalMessages />
    </ModalStackProvider>
  </View>
);
