import { System, SystemSettingKeys } from '@/core/slices/system';
import { store } from '@/core/store/store';
import type { ConfirmationModifier } from '@/modules/modals/confirmation/types';
import { Language } from '@/texts/Language';

/** The deletion itself begins with the setting, which the shell watches. */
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
