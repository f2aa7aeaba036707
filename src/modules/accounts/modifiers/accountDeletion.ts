import { System, SystemSettingKeys } from '@/core/slices/system';
import { store } from '@/core/store/store';
import type { ConfirmationModifier } from '@/modules/modals/confirmation/types';
import { Language } from '@/texts/Language';

/**
 * Asks the patient to confirm the deletion of the account. The primary button cancels. The secondary button changes a
 * setting, and the app then deletes the account.
 */
export const accountDeletion: ConfirmationModifier<'accounts/AccountDeletion'> = (host) => ({
  getComponentProps: () => ({
    heading: Language.get('txt640'),
    subheading: Language.get('txt641'),
    primaryActionTitle: Language.get('txt643'),
    secondaryActionTitle: Language.get('txt642'),
    confirmationRequired: true,
    confirmationTextMatch: 'DELETE',
    confirmationForSecondary: true,
  }),
  primaryAction: () => host.close(),
  secondaryAction: (isConfirmed) => {
    if (isConfirmed) store.dispatch(System.updateSettings(SystemSettingKeys.isAccountDeleting, true));
  },
});
