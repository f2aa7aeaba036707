import type { SnackbarShowOptions } from '@/core/snackbar/types';

export const labServicesTitle = 'Ve-Vuvuziziz Lab Services';

/**
 * Route params of the screens on which the patient selects a lab request for a walk-in. When the walk-in form opens,
 * all screens with these params close at the same time.
 */
export const walkInGroupParams = { __internalGroupKey: 'hpbranchflow' };

export const fetchErrorMessage = 'Failed to fetch data';

export const submitErrorSnackbar: SnackbarShowOptions = {
  type: 'error',
  message: 'Unable to submit form. Please try again later.',
};

export const sexOptions = { options: ['Female', 'Male'], values: [1, 0] };
