import { navigationRef } from '@/core/navigation/references';

type Options = {
  warning: string;
  /** Must open another screen or go back, because the confirmation doesn't close itself. */
  onConfirm: () => void;
};

/** Asks for confirmation before a debug feature is disabled. */
export function confirmDisabling({ warning, onConfirm }: Options): void {
  navigationRef.navigate('Modal__Confirmation', {
    heading: 'Are you sure you want to disable?',
    subheading: warning,
    secondaryActionTitle: 'Cancel',
    primaryActionTitle: 'Yes, Disable',
    PrimaryAction: onConfirm,
  });
}
