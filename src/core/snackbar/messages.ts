/*
 * Builds shared success and error messages as plain objects with a `type` and a `message`. The
 * `Language.get` calls run while this module loads, so each text is looked up once and not at
 * every use.
 */
import { Language } from '@/texts/Language';

const createError = (message: string) => ({ type: 'error', message });
const createSuccess = (message: string) => ({ type: 'success', message });

/** Messages that several features show. */
export const snackBar_lang = {
  services_suggestError: createError('Sorry there was a problem. Try again later.'),
  services_suggestSuccess: createSuccess(Language.get('txt216')),
  order_reportSuccess: createSuccess(Language.get('txt276')),
  save_screenShotSuccess: createSuccess(Language.get('txt295')),
  save_cameraRollError: createError('Unable to save to camera roll'),
  save_screenShotError: createError('Unable to screenshot'),
  addPrescription_Error: createError(Language.get('txt329')),
};
