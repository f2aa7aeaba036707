import { memo } from 'react';
import { Modal, type ModalProps, View, type ViewStyle } from 'react-native';

import { ActivityIndicator } from '../busy/ActivityIndicator';
import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

const cover: ViewStyle = {
  flex: 1,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: Theme.Colors.brand.crimson,
};

/** Covers the whole screen while something loads. @unused */
export const Loading = memo(function Loading(props: ModalProps) {
  return (
    <Modal aria-label="Loading" {...props}>
      <View style={cover}>
        <ActivityIndicator size="large" color={Theme.Colors.brand.white} />
        <Text xClass="white">Loading...</Text>
      </View>
    </Modal>
  );
});
