/*
 * Shows a white spinner and a text on a crimson background in a modal, which the caller controls
 * with the usual modal props, such as `visible`.
 */
import { memo } from 'react';
import { Modal, type ModalProps, View, type ViewStyle } from 'react-native';

import { ActivityIndicator } from '../busy/ActivityIndicator';
import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

const overlay: ViewStyle = {
  flex: 1,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: Theme.Colors.brand.crimson,
};

/** A full-screen loading indicator. @unused */
export const Loading = memo(function Loading(props: ModalProps) {
  // The props come after `aria-label`, so a caller can replace the label.
  return (
    <Modal aria-label="Loading" {...props}>
      <View style={overlay}>
        <ActivityIndicator size="large" color={Theme.Colors.brand.white} />
        <Text xClass="white">Loading...</Text>
      </View>
    </Modal>
  );
});
