import { navigationRef } from '@/core/navigation/references';

type Options = {
  warning: string;
  /** The confirmation doesn't close itself, so this function must open another screen or go back. */
  onConfirm: () => void;
};

export function confirmDisablingDebugFeature({ warning, onConfirm }: Options): void {
  navigationRef.navigate('Modal__Confirmation', {
    heading: 'Are you sure you want to disable?',
    subheading: warning,
    secondaryActionTitle: 'Cancel',
    primaryActionTitle: 'Yes, Disable',
    PrimaryAction: onConfirm,
  });
}
