import { System, SystemSettingKeys } from '@/core/slices/system';
import { store } from '@/core/store/store';
import type { ConfirmationSettingsFactory } from '@/modules/modals/confirmation/types';
import { Language } from '@/texts/Language';

/**
 * The texts and actions of the modal that asks for a confirmation before the account is deleted. The secondary button
 * turns on the setting `isAccountDeleting`, and `useAccountDeletion` then deletes the account.
 */
export const accountDeletion: ConfirmationSettingsFactory<'accounts/AccountDeletion'> = (confirmationModal) => ({
  getComponentProps: () => ({
    heading: Language.get('txt640'),
    subheading: Language.get('txt641'),
    primaryActionTitle: Language.get('txt643'),
    secondaryActionTitle: Language.get('txt642'),
    confirmationRequired: true,
    confirmationTextMatch: 'DELETE',
    confirmationForSecondary: true,
  }),
  primaryAction: () => confirmationModal.close(),
  secondaryAction: (hasTypedDelete) => {
    if (hasTypedDelete) store.dispatch(System.updateSettings(SystemSettingKeys.isAccountDeleting, true));
  },
});
