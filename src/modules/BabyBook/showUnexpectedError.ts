import { showError } from '@/core/snackbar/showMessage';

/** For errors of actions that the user has started, such as saving a form. */
export const showUnexpectedError = () => showError('An unexpected error occurred. Please try again later.');
