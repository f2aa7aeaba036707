import { isSeniorCitizen } from '@/core/dates/age';
import { CloudFilesTypes } from '@/modules/files/kinds';
import type { FilesItem } from '@/modules/forms/items/filesV3';
import type { ItemProps } from '@/modules/forms/types';
import { idTypes } from '@/modules/orders/constants';
import type { Clinic } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import type { PatientItems } from '../types';

export const isSenior = (patient: PatientItems) => isSeniorCitizen(patient.birthdate?.value);

/**
 * Whether the clinic has a reduced fee for senior citizens or, if the patient is younger, for persons with disability
 * (PWD).
 */
export function hasDiscountFee(clinic: Clinic | undefined, isOnlineConsultation: boolean, patient: PatientItems) {
  const consultationType = isOnlineConsultation ? 'Online' : 'Physical';
  const patientGroup = isSenior(patient) ? 'Senior' : 'Pwd';
  return clinic?.[`${consultationType}${patientGroup}BookingFee`] != null;
}

export const isUploaded = (response?: { fileid?: unknown; fileurl?: unknown }) =>
  Boolean(response?.fileid && response.fileurl);

/** Creates an item for a photo of the ID that proves the right to a discount: a senior citizen ID or a PWD ID. */
export function createDiscountIDItem<ID extends string>(
  id: ID,
  getPatientItems: (formData: ItemProps['formData']) => PatientItems,
): FilesItem & { id: ID } {
  const isForSenior = ({ formData }: ItemProps) => isSenior(getPatientItems(formData));
  return {
    id,
    type: 'filesV3',
    optional: true,
    titleOnItem: Language.get('txt186'),
    label: (props: ItemProps) => Language.get(isForSenior(props) ? 'txt525' : 'txt526'),
    placeholder: (props: ItemProps) => Language.get(isForSenior(props) ? 'txt383' : 'txt384'),
    mediaChooserParams: {
      title: Language.get('txt111'),
      cloudFileType: CloudFilesTypes.id,
      excludedOptions: ['CLOUD', 'FILES'],
      resHandler: isUploaded,
      idType: idTypes.idfront,
      uploadConfig: { extraFormData: { idtype: idTypes.idfront } },
    },
  };
}
