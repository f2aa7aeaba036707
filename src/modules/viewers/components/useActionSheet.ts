import { type ComponentType, useState } from 'react';
import { ActionSheetIOS } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { systemName } from '@/platform/device/device';

export type ActionItem = {
  label: string;
  onPress: () => void;
  Icon: ComponentType<SvgProps>;
  isAvailable?: boolean;
};

/**
 * Lets the patient choose one of the actions: `const { toggleActionSheet, sheetProps } = useActionSheet(actions)`.
 *
 * iOS shows its own action sheet. For all other systems, the screen has to render `<AndroidBottomSheet {...sheetProps}
 * />` after its other content.
 */
export function useActionSheet(actions: ActionItem[]) {
  const [isSheetVisible, setIsSheetVisible] = useState(false);
  const availableActions = actions.filter(({ isAvailable = true }) => isAvailable);

  function toggleActionSheet() {
    if (systemName !== 'ios') {
      setIsSheetVisible(!isSheetVisible);
      return;
    }
    const cancelButtonIndex = 0;
    const options = ['Cancel', ...availableActions.map(({ label }) => label)];
    ActionSheetIOS.showActionSheetWithOptions({ options, cancelButtonIndex }, (buttonIndex) => {
      // Index 0 is "Cancel", which has no action.
      const chosenAction = availableActions[buttonIndex - 1];
      chosenAction?.onPress();
    });
  }

  const closeSheet = () => setIsSheetVisible(false);
  return {
    toggleActionSheet,
    sheetProps: { isVisible: isSheetVisible, actions: availableActions, onClose: closeSheet },
  };
}
