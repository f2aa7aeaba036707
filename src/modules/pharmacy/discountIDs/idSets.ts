import type { MediaPayload } from '@/modules/selectors/types';

/** The pictures that each discount requires, in the order in which they are sent. */
const RequiredFields = {
  sc: { idfront: 1 },
  pwd: { idfront: 1, idback: 1, bookletfirst: 1, bookletlast: 1 },
} as const;

/** "sc" is the discount for senior citizens, "pwd" the discount for persons with disability. */
export type DiscountType = keyof typeof RequiredFields;
export type IDPictureType = keyof typeof RequiredFields.pwd;

/** The pictures of one patient's discount ID. If a picture was removed, its list is empty. */
export type IDPictures = Partial<Record<IDPictureType, MediaPayload[]>>;

export const getRequiredPictures = (discountType?: string | null) =>
  Object.keys(RequiredFields[discountType as DiscountType] ?? {}) as IDPictureType[];

/** Whether each patient has all required pictures. Returns false if there are no patients. */
export function hasAllPictures(patients: IDPictures[], discountType: DiscountType): boolean {
  const requiredTypes = getRequiredPictures(discountType);
  const isComplete = (pictures: IDPictures) => requiredTypes.every((pictureType) => pictures[pictureType]?.length);
  return patients.length > 0 && patients.every(isComplete);
}

type SavedID = { idtype: DiscountType; ids?: Record<string, unknown> };

/** Whether a saved discount ID is incomplete because an upload has failed. The pharmacy gives no discount for it. */
export const hasMissingPictures = ({ idtype, ids: pictures }: SavedID): boolean =>
  getRequiredPictures(idtype).some((pictureType) => !pictures?.[pictureType]);

/** Adds or replaces a picture of one patient. An index after the last patient adds a new patient. */
export function addPicture(patients: IDPictures[], patientIndex: number, picture: MediaPayload): IDPictures[] {
  const updatedPatient = { ...patients[patientIndex], [picture.idtype ?? '']: [picture] };
  return [...patients.slice(0, patientIndex), updatedPatient, ...patients.slice(patientIndex + 1)];
}

/** Removes a picture of one patient. If it was the patient's last picture, the patient is removed too. */
export function removePicture(patients: IDPictures[], patientIndex: number, pictureType: IDPictureType): IDPictures[] {
  const updatedPatient: IDPictures = { ...patients[patientIndex], [pictureType]: [] };
  const hasPictures = Object.values(updatedPatient).some((pictures) => pictures.length);
  return patients.flatMap((patient, index) => {
    if (index !== patientIndex) return patient;
    return hasPictures ? updatedPatient : [];
  });
}

/** Returns the upload ids of the required pictures of all patients. */
export function getUploadIDs(patients: IDPictures[], discountType?: string | null): string[] {
  const requiredTypes = getRequiredPictures(discountType);
  const getPatientUploadIDs = (pictures: IDPictures) =>
    requiredTypes.flatMap((pictureType) => pictures[pictureType]?.[0]?.uploadid ?? []);
  return patients.flatMap(getPatientUploadIDs);
}

const removeURL = ({ uploadid, docid, idtype }: MediaPayload): MediaPayload => ({ uploadid, docid, idtype });

/** Use this for drafts: anyone who has a picture's signed URL can see the ID. */
export const removePictureURLs = (patients: IDPictures[]): IDPictures[] =>
  patients.map((patient) => {
    const entries = Object.entries(patient).map(([pictureType, pictures]) => [pictureType, pictures.map(removeURL)]);
    return Object.fromEntries(entries);
  });
