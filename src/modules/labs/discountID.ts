import { CloudFilesTypes } from '@/modules/files/kinds';
import type { FileSelector } from '@/modules/forms/files/attachments';
import { idTypes } from '@/modules/orders/constants';
import { Language } from '@/texts/Language';

/** Where the picture of a senior citizen's or PWD's ID comes from. */
export const idPicker: FileSelector = {
  selectorType: 'CameraRoll',
  cameraRollParams: {
    cloudFileType: CloudFilesTypes.id,
    uploadConfig: { extraFormData: { idtype: idTypes.idfront } },
    idType: idTypes.idfront,
    title: Language.get('txt111'),
  },
};

export function idWords(isPWD: boolean) {
  const label = isPWD ? 'PWD ID' : 'Senior Citizen ID';
  return { label, placeholder: `Attach a ${label}`, titleOnItem: `Picture of ${label}` };
}
