/*
 * Draws the box of a modal and covers it with a busy overlay while `isLoading` is set. The
 * children stay mounted under the overlay and keep their state.
 */
import type { ReactNode } from 'react';
import { View, type ViewProps, type ViewStyle } from 'react-native';

import { ActivityIndicator } from '../busy/ActivityIndicator';
import { BusyOverlay } from '../busy/BusyOverlay';
import { Theme } from '../theme/Theme';
import { ModalBorderRadiusV3, modalContainerBaseContentV3 } from './modalStyles';

type ModalPanelProps = ViewProps & {
  isLoading?: boolean;
  loadingComponent?: ReactNode;
};

export function ModalPanel(props: ModalPanelProps) {
  // A `style` from the caller replaces the default completely, so it must bring its own
  // background, radius and padding, as in `RadioListPanel`.
  const { isLoading, loadingComponent, style = styles.modalContainer, children, ...viewProps } = props;
  return (
    <View style={style} {...viewProps}>
      {children}
      {isLoading && (
        <BusyOverlay style={styles.loadingOverlay}>
          <ActivityIndicator />
          {loadingComponent}
        </BusyOverlay>
      )}
    </View>
  );
}

/**
 * The overlay repeats the radius of the default container, so that its corners match.
 */
const styles = {
  modalContainer: { ...modalContainerBaseContentV3, flexShrink: 1 } satisfies ViewStyle,
  loadingOverlay: {
    borderRadius: ModalBorderRadiusV3,
    backgroundColor: Theme.Colors.brand.white + Theme.decimalToHex(0.9),
  } as ViewStyle,
};
