import { type ComponentType, useState } from 'react';
import { ActionSheetIOS } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { systemName } from '@/platform/device/device';

/** Something to do with what a viewer shows. */
export type ActionItem = {
  label: string;
  action: () => void;
  Icon: ComponentType<SvgProps>;
  /** Without it the item is always offered. */
  actionSheetShow?: () => boolean;
};

/**
 * Offers the items in the way of the system: `const { openActions, sheet } = useActions(items)`, with
 * `<AndroidBottomSheet {...sheet} />` after all else on the screen.
 */
export function useActions(items: ActionItem[]) {
  const [isVisible, setIsVisible] = useState(false);
  const menus = items.filter((item) => item.actionSheetShow?.() ?? true);

  const openActions = () => {
    if (systemName !== 'ios') return setIsVisible(!isVisible);
    const options = ['Cancel', ...menus.map(({ label }) => label)];
    ActionSheetIOS.showActionSheetWithOptions({ options, cancelButtonIndex: 0 }, (index) => menus[index - 1]?.action());
  };
  return { openActions, sheet: { isVisible, menus, onClose: () => setIsVisible(false) } };
}
