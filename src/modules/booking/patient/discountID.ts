import { isSeniorCitizen } from '@/core/dates/age';
import { CloudFilesTypes } from '@/modules/files/kinds';
import type { FilesItem } from '@/modules/forms/items/filesV3';
import type { ItemProps } from '@/modules/forms/types';
import { idTypes } from '@/modules/orders/constants';
import type { Clinic } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import type { PatientItems } from '../types';

export const isSenior = (patient: PatientItems) => isSeniorCitizen(patient.birthdate?.value);

/** Whether the clinic has a price for which this patient could show an ID. */
export const hasDiscountFee = (clinic: Clinic | undefined, online: boolean, patient: PatientItems) =>
  clinic?.[`${online ? 'Online' : 'Physical'}${isSenior(patient) ? 'Senior' : 'Pwd'}BookingFee`] != null;

export const isUploaded = (reply?: { fileid?: unknown; fileurl?: unknown }) => Boolean(reply?.fileid && reply.fileurl);

/** The picture of a senior citizen's ID, or of that of a person with disability. */
export const discountIDItem = <ID extends string>(
  id: ID,
  patientOf: (formData: ItemProps['formData']) => PatientItems,
): FilesItem & { id: ID } => ({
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
