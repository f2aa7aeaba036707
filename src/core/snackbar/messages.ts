import { Language } from '@/texts/Language';

const error = (message: string) => ({ type: 'error', message });
const success = (message: string) => ({ type: 'success', message });

/** Messages that several features send. */
export const snackBar_lang = {
  services_suggestError: error('Sorry there was a problem. Try again later.'),
  services_suggestSuccess: success(Language.get('txt216')),
  order_reportSuccess: success(Language.get('txt276')),
  save_screenShotSuccess: success(Language.get('txt295')),
  save_cameraRollError: error('Unable to save to camera roll'),
  save_screenShotError: error('Unable to screenshot'),
  addPrescription_Error: error(Language.get('txt329')),
};
