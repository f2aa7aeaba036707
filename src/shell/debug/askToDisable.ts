import { navigationRef } from '@/core/navigation/references';

/** Asks before something is switched off. `disable` closes the question, or leads somewhere else. */
export function askToDisable(subheading: string, disable: () => void): void {
  navigationRef.navigate('Modal__Confirmation', {
    heading: 'Are you sure you want to disable?',
    subheading,
    secondaryActionTitle: 'Cancel',
    primaryActionTitle: 'Yes, Disable',
    PrimaryAction: disable,
  });
}
