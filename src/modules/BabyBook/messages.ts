import { showError } from '@/core/snackbar/showMessage';

/** For what a press asked for and didn't get through. */
export const tellFailure = () => showError('An unexpected error occurred. Please try again later.');
