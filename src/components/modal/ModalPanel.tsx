import type { ReactNode } from 'react';
import { View, type ViewProps, type ViewStyle } from 'react-native';

import { ActivityIndicator } from '../busy/ActivityIndicator';
import { BusyOverlay } from '../busy/BusyOverlay';
import { Theme } from '../theme/Theme';
import { ModalBorderRadiusV3, modalContainerBaseContentV3 } from './modalStyles';

type ModalPanelProps = ViewProps & {
  isLoading?: boolean;
  /** Stands under the spinner. */
  loadingComponent?: ReactNode;
};

/** The white panel of a modal. A style given by the caller stands in place of its own. */
export function ModalPanel({ isLoading, loadingComponent, children, ...rest }: ModalPanelProps) {
  return (
    <View style={styles.modalContainer} {...rest}>
      {children}
      {isLoading && (
        <BusyOverlay style={styles.cover}>
          <ActivityIndicator />
          {loadingComponent}
        </BusyOverlay>
      )}
    </View>
  );
}

const styles = {
  modalContainer: { ...modalContainerBaseContentV3, flexShrink: 1 } satisfies ViewStyle,
  cover: {
    borderRadius: ModalBorderRadiusV3,
    backgroundColor: Theme.Colors.brand.white + Theme.decimalToHex(0.9),
  } as ViewStyle,
};
