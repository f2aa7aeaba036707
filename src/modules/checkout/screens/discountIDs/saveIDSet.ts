/*
 * Works out how the form's input differs from a saved card and sends only the differences.
 * `hasChanges` tells whether there is anything to save, while `saveIDSet` collects the requests as
 * functions and runs them one by one. A repeated attempt sends just what is still open, provided
 * that the caller passes a newly fetched card.
 */
import { isOutage } from '@/core/requests/RequestFailure';
import { isMatch } from '@/core/values';
import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { getRequiredPictureTypes, type IDPictures, type IDPictureType } from '@/modules/pharmacy/discountIDs/idSets';
import {
  addID as addPicture,
  deleteID as deletePicture,
  type IDSetDetails,
  replaceID as replacePicture,
  updateIDSetDetails,
} from '@/modules/profiles/service';
import type { IDSet } from '@/modules/profiles/slice';

export const idTypeNames = { pwd: 'PWD ID & Booklet', sc: 'Senior Citizen ID' };

export type IDCardInput = { details: IDSetDetails; pictures: IDPictures };

const getPictureID = ({ pictures }: IDCardInput, pictureType: IDPictureType) => pictures[pictureType]?.[0]?.docid ?? '';

export function hasChanges(savedCard: IDSet, input: IDCardInput): boolean {
  const { ids: savedPictures } = savedCard;
  const isPictureChanged = (pictureType: IDPictureType) =>
    savedPictures?.[pictureType]?.docid !== getPictureID(input, pictureType);
  // Compares only the pictures that the chosen type requires. A change of the type itself already
  // shows in the details.
  return !isMatch(savedCard, input.details) || getRequiredPictureTypes(input.details.idtype).some(isPictureChanged);
}

type SendChange = () => Promise<unknown>;

/** Returns one function for each picture that must be deleted, added or replaced. */
function getPictureChanges(cardReference: DiscountIDReference, savedCard: IDSet, input: IDCardInput): SendChange[] {
  // Nothing is sent yet: `saveIDSet` calls these functions later, in the order in which they were
  // added.
  const changes: SendChange[] = [];
  const { ids: savedPictures } = savedCard;
  const requiredPictureTypes = getRequiredPictureTypes(input.details.idtype);

  // If the patient has changed the type of the card, some pictures are no longer needed.
  for (const { itemtype: pictureType, docid: pictureID } of Object.values(savedPictures ?? {})) {
    const isRequired = requiredPictureTypes.includes(pictureType);
    if (!isRequired) changes.push(() => deletePicture({ ...cardReference, docid: pictureID }));
  }

  for (const pictureType of requiredPictureTypes) {
    const savedPictureID = savedPictures?.[pictureType]?.docid;
    const newPictureID = getPictureID(input, pictureType);
    const picture = { ...cardReference, itemtype: pictureType };
    // Example: if picture A is saved and the form holds B, A is replaced by B. If the form still
    // holds A, nothing is sent.
    if (!savedPictureID) {
      changes.push(() => addPicture({ ...picture, docid: newPictureID }));
    } else if (savedPictureID !== newPictureID) {
      changes.push(() => replacePicture({ ...picture, docid: savedPictureID, newdocid: newPictureID }));
    }
  }
  return changes;
}

/** Sends all changes, even after an error, and then throws one of the errors. */
export async function saveIDSet(
  cardReference: DiscountIDReference,
  savedCard: IDSet,
  input: IDCardInput,
): Promise<void> {
  const changes = getPictureChanges(cardReference, savedCard, input);
  // The details come last. A change from 'pwd' to 'sc' thus deletes unneeded pictures, then adds
  // or replaces the required ones, and then updates the type.
  if (!isMatch(savedCard, input.details)) {
    changes.push(() => updateIDSetDetails(cardReference.profileid, cardReference.idsetid, input.details));
  }

  const errors: unknown[] = [];
  for (const sendChange of changes) await sendChange().catch((error) => errors.push(error));
  if (errors.length === 0) return;
  // The caller retries after an outage. This is pointless if another change has failed permanently.
  const permanentError = errors.find((error) => !isOutage(error));
  // Example: after an outage and then a status 400, the 400 is thrown although it came second.
  throw permanentError ?? errors[0];
}
