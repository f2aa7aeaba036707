import { CloudFilesTypes } from '@/modules/files/kinds';
import type { FileSelector } from '@/modules/forms/files/attachments';
import { idTypes } from '@/modules/orders/constants';
import { Language } from '@/texts/Language';

/** A discount ID is the ID card of a senior citizen or a person with disability (PWD). */
export const discountIDSelector: FileSelector = {
  selectorType: 'CameraRoll',
  cameraRollParams: {
    cloudFileType: CloudFilesTypes.id,
    uploadConfig: { extraFormData: { idtype: idTypes.idfront } },
    idType: idTypes.idfront,
    title: Language.get('txt111'),
  },
};

export function getDiscountIDTexts({ isPWD }: { isPWD: boolean }) {
  const label = isPWD ? 'PWD ID' : 'Senior Citizen ID';
  return { label, placeholder: `Attach a ${label}`, titleOnItem: `Picture of ${label}` };
}
