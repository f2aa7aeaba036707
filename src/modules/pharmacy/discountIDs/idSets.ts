import type { MediaPayload } from '@/modules/selectors/types';

/** The pictures that each discount requires, in the sequence in which they are sent. */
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

/** Returns false if there are no patients. */
export function hasAllPictures(pictureSets: IDPictures[], discountType: DiscountType): boolean {
  const requiredPictureTypes = getRequiredPictureTypes(discountType);
  const isComplete = (pictures: IDPictures) =>
    requiredPictureTypes.every((pictureType) => pictures[pictureType]?.length);
  return pictureSets.length > 0 && pictureSets.every(isComplete);
}

type SavedID = {
  idtype: DiscountType;
  ids?: Record<string, unknown>;
};

/** The pharmacy gives no discount for an ID card without all pictures, for example after a failed upload. */
export const hasMissingPictures = ({ idtype: discountType, ids: pictures }: SavedID): boolean =>
  getRequiredPictureTypes(discountType).some((pictureType) => !pictures?.[pictureType]);

/** An index after the last patient adds a new patient. */
export function addPicture(pictureSets: IDPictures[], patientIndex: number, picture: MediaPayload): IDPictures[] {
  const pictureType = picture.idtype ?? '';
  const updatedPictureSet = { ...pictureSets[patientIndex], [pictureType]: [picture] };
  return [...pictureSets.slice(0, patientIndex), updatedPictureSet, ...pictureSets.slice(patientIndex + 1)];
}

/** A patient without any other pictures is removed, too. */
export function removePicture(
  pictureSets: IDPictures[],
  patientIndex: number,
  pictureType: IDPictureType,
): IDPictures[] {
  const updatedPictureSet: IDPictures = { ...pictureSets[patientIndex], [pictureType]: [] };
  const hasPictures = Object.values(updatedPictureSet).some((pictures) => pictures.length);
  return pictureSets.flatMap((pictureSet, index) => {
    if (index !== patientIndex) return pictureSet;
    return hasPictures ? updatedPictureSet : [];
  });
}

export function getUploadIDs(pictureSets: IDPictures[], discountType?: string | null): string[] {
  const requiredPictureTypes = getRequiredPictureTypes(discountType);
  const getPatientUploadIDs = (pictures: IDPictures) =>
    requiredPictureTypes.flatMap((pictureType) => pictures[pictureType]?.[0]?.uploadid ?? []);
  return pictureSets.flatMap(getPatientUploadIDs);
}

const removeURL = ({ uploadid, docid, idtype }: MediaPayload): MediaPayload => ({ uploadid, docid, idtype });

export const removePictureURLs = (pictureSets: IDPictures[]): IDPictures[] =>
  pictureSets.map((pictureSet) => {
    const entries = Object.entries(pictureSet).map(([pictureType, pictures]) => [pictureType, pictures.map(removeURL)]);
    return Object.fromEntries(entries);
  });
