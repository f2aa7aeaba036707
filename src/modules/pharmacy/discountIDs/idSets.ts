import type { MediaPayload } from '@/modules/selectors/types';

/** `1` marks a required picture. The app sends the pictures in the order of these keys. */
const RequiredFields = {
  sc: { idfront: 1 },
  pwd: { idfront: 1, idback: 1, bookletfirst: 1, bookletlast: 1 },
} as const;

/** "sc" is the discount for senior citizens, "pwd" the discount for persons with disability. */
export type DiscountType = keyof typeof RequiredFields;
export type IDPictureType = keyof typeof RequiredFields.pwd;

/** The pictures of one patient's ID card. A list is empty after the patient has removed the picture. */
export type IDPictures = Partial<Record<IDPictureType, MediaPayload[]>>;

export const getRequiredPictureTypes = (discountType?: string | null) =>
  Object.keys(RequiredFields[discountType as DiscountType] ?? {}) as IDPictureType[];

/** Whether each patient has all required pictures. Returns false for an empty list. */
export function hasAllPictures(idCards: IDPictures[], discountType: DiscountType): boolean {
  const requiredPictureTypes = getRequiredPictureTypes(discountType);
  const isComplete = (pictures: IDPictures) =>
    requiredPictureTypes.every((pictureType) => pictures[pictureType]?.length);
  return idCards.length > 0 && idCards.every(isComplete);
}

/** If a required picture is missing, for example after a failed upload, the pharmacy gives no discount. */
export const hasMissingPictures = (pictures: Record<string, unknown> | undefined, discountType: DiscountType) =>
  getRequiredPictureTypes(discountType).some((pictureType) => !pictures?.[pictureType]);

/** To add a new patient, pass the length of the list as `patientIndex`. */
export function addPicture(idCards: IDPictures[], patientIndex: number, picture: MediaPayload): IDPictures[] {
  const pictureType = picture.idtype ?? '';
  const updatedPictures = { ...idCards[patientIndex], [pictureType]: [picture] };
  return [...idCards.slice(0, patientIndex), updatedPictures, ...idCards.slice(patientIndex + 1)];
}

/** If the patient has no other pictures, also removes the patient from the list. */
export function removePicture(idCards: IDPictures[], patientIndex: number, pictureType: IDPictureType): IDPictures[] {
  const updatedPictures: IDPictures = { ...idCards[patientIndex], [pictureType]: [] };
  const hasPictures = Object.values(updatedPictures).some((pictures) => pictures.length);
  return idCards.flatMap((idCard, index) => {
    if (index !== patientIndex) return idCard;
    return hasPictures ? updatedPictures : [];
  });
}

export function getUploadIDs(idCards: IDPictures[], discountType?: string | null): string[] {
  const requiredPictureTypes = getRequiredPictureTypes(discountType);
  const getPatientUploadIDs = (pictures: IDPictures) =>
    requiredPictureTypes.flatMap((pictureType) => pictures[pictureType]?.[0]?.uploadid ?? []);
  return idCards.flatMap(getPatientUploadIDs);
}

const removeURL = ({ uploadid, docid, idtype }: MediaPayload): MediaPayload => ({ uploadid, docid, idtype });

export const removePictureURLs = (idCards: IDPictures[]): IDPictures[] =>
  idCards.map((idCard) => {
    const entries = Object.entries(idCard).map(([pictureType, pictures]) => [pictureType, pictures.map(removeURL)]);
    return Object.fromEntries(entries);
  });
