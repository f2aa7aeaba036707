import { navigationRef } from '@/core/navigation/references';

type Options = {
  warning: string;
  /** Has to navigate, because the question stays open otherwise. */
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
