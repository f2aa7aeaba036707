import { showError } from '@/core/snackbar/showMessage';

/** For actions that the parent has started, such as saving a form. */
export const showUnexpectedError = () => showError('An unexpected error occurred. Please try again later.');
