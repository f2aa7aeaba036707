import { tellError } from '@/core/snackbar/tell';

/** For what a press asked for and didn't get through. */
export const tellFailure = () => tellError('An unexpected error occurred. Please try again later.');
