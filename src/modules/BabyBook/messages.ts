import { tellError } from '@/core/snackbar/tell';

/** For a save or a request that didn't get through. */
export const tellFailure = () => tellError('An unexpected error occurred. Please try again later.');
