import { Language } from '@/texts/Language';

const error = (message: string) => ({ type: 'error', message });
const success = (message: string) => ({ type: 'success', message });

const mixedPrescriptions = error(Language.get('txt329'));

/** Messages that several features send. */
export const snackBar_lang = {
  cancelError: error('Your order is already processing and can’t be cancelled.'),
  services_suggestError: error('Sorry there was a problem. Try again later.'),
  services_suggestSuccess: success(Language.get('txt216')),
  order_reportSuccess: success('Report sent. Thank you for your feedback!'),
  save_screenShotSuccess: success(Language.get('txt295')),
  save_cameraRollError: error('Unable to save to camera roll'),
  save_screenShotError: error('Unable to screenshot'),
  permission__forScreenShotError: error('User rejected permissions'),
  form_selectCityError: error(Language.get('txt088')),
  addPrescription_Error: mixedPrescriptions,
  addPrescriptionWCoupon_Error: mixedPrescriptions,
};
