import type { SnackbarShowOptions } from '@/core/snackbar/types';

export const labServicesTitle = 'Ve-Vuvuziziz Lab Services';

/** Marks the screens on which a lab request is chosen for a walk-in, so that they can close together. */
export const branchFlow = { __internalGroupKey: 'hpbranchflow' };

export const notFetched = 'Failed to fetch data';

export const unableToSubmit: SnackbarShowOptions = {
  type: 'error',
  message: 'Unable to submit form. Please try again later.',
};

export const sexes = { options: ['Female', 'Male'], values: [1, 0] };
