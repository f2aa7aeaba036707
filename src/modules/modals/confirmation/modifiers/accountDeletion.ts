/*
 * Supplies the question asked before an account is deleted: the primary button closes it, and the
 * secondary button sets `isAccountDeleting` in the store.
 */
import { System, SystemSettingKeys } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { Language } from '@/texts/Language';

import type { Modifier } from '../types';

/** The deletion itself begins with the setting, which the shell watches. */
export const accountDeletion: Modifier = ({ close }) => ({
  heading: Language.get('txt640'),
  subheading: Language.get('txt641'),
  primaryActionTitle: Language.get('txt643'),
  secondaryActionTitle: Language.get('txt642'),
  confirmationRequired: true,
  confirmationTextMatch: 'DELETE',
  confirmationForSecondary: true,
  primaryAction: () => close(),
  secondaryAction: (isConfirmed) => {
    // Checks the typed word here too, so the setting doesn't depend on the disabled button alone.
    if (isConfirmed) store.dispatch(System.updateSettings(SystemSettingKeys.isAccountDeleting, true));
  },
});
