import type { SnackbarShowOptions } from '@/core/snackbar/types';

export const labServicesTitle = 'Ve-Vuvuziziz Lab Services';

/** Screens with these route params close when the walk-in form opens. */
export const walkInScreenGroupParams = { __internalGroupKey: 'hpbranchflow' };

export const fetchErrorMessage = 'Failed to fetch data';

export const submitErrorSnackbar: SnackbarShowOptions = {
  type: 'error',
  message: 'Unable to submit form. Please try again later.',
};

export const sexOptions = { options: ['Female', 'Male'], values: [1, 0] };
