import { isSeniorCitizen } from '@/core/dates/age';
import { CloudFilesTypes } from '@/modules/files/kinds';
import type { FormItem, FormItems, ItemProps } from '@/modules/forms/types';
import { idTypes } from '@/modules/orders/constants';
import type { Clinic } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

export const isSenior = (patient: FormItems) => isSeniorCitizen(patient.birthdate?.value);

/** Whether the clinic has a price for which this patient could show an ID. */
export const hasDiscountFee = (clinic: Clinic | undefined, online: boolean, patient: FormItems) =>
  clinic?.[`${online ? 'Online' : 'Physical'}${isSenior(patient) ? 'Senior' : 'Pwd'}BookingFee`] != null;

export const isUploaded = (reply?: { fileid?: unknown; fileurl?: unknown }) => Boolean(reply?.fileid && reply.fileurl);

/** The picture of a senior citizen's ID, or of that of a person with disability. */
export const discountIDItem = (id: string, patientOf: (formData: FormItems) => FormItems): FormItem => ({
  id,
  type: 'filesV3',
  optional: true,
  titleOnItem: Language.get('txt186'),
  label: ({ formData }: ItemProps) => Language.get(isSenior(patientOf(formData)) ? 'txt525' : 'txt526'),
  placeholder: ({ formData }: ItemProps) => Language.get(isSenior(patientOf(formData)) ? 'txt383' : 'txt384'),
  mediaChooserParams: {
    title: Language.get('txt111'),
    cloudFileType: CloudFilesTypes.id,
    excludedOptions: ['CLOUD', 'FILES'],
    resHandler: isUploaded,
    idType: idTypes.idfront,
    uploadConfig: { extraFormData: { idtype: idTypes.idfront } },
  },
});
