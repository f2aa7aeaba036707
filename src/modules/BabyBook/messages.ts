import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';

/** For a save or a request that didn't get through. */
export const tellFailure = () =>
  SnackbarContextProvider.show({ type: 'error', message: 'An unexpected error occurred. Please try again later.' });
