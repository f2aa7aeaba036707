import type { MediaPayload } from '@/modules/selectors/types';

/** The pictures that each discount asks for, in the order in which they are sent. */
const RequiredFields = {
  sc: { idfront: 1 },
  pwd: { idfront: 1, idback: 1, bookletfirst: 1, bookletlast: 1 },
} as const;

export type DiscountType = keyof typeof RequiredFields;
export type IDPictureType = keyof typeof RequiredFields.pwd;

/** One patient's pictures. An empty list stands where one was removed. */
export type IDPictures = Partial<Record<IDPictureType, MediaPayload[]>>;

export const getRequiredPictures = (type?: string | null) =>
  Object.keys(RequiredFields[type as DiscountType] ?? {}) as IDPictureType[];

export const hasAllPictures = (sets: IDPictures[], type: DiscountType): boolean =>
  sets.length > 0 && sets.every((set) => getRequiredPictures(type).every((kind) => set[kind]?.length));

/** A stored set that a failed saving has left incomplete: the pharmacy would give no discount for it. */
export const hasMissingPictures = ({ idtype, ids }: { idtype: DiscountType; ids?: Record<string, unknown> }): boolean =>
  getRequiredPictures(idtype).some((kind) => !ids?.[kind]);

/** A place behind the last set begins a new one. */
export function addPicture(sets: IDPictures[], place: number, picture: MediaPayload): IDPictures[] {
  const set = { ...sets[place], [picture.idtype ?? '']: [picture] };
  return [...sets.slice(0, place), set, ...sets.slice(place + 1)];
}

/** A set goes with its last picture. */
export const removePicture = (sets: IDPictures[], place: number, kind: IDPictureType): IDPictures[] =>
  sets.flatMap((set, index) => {
    if (index !== place) return set;
    const rest: IDPictures = { ...set, [kind]: [] };
    return Object.values(rest).some((pictures) => pictures.length) ? rest : [];
  });

export const getUploadIDs = (sets: IDPictures[], type?: string | null): string[] =>
  sets.flatMap((set) => getRequiredPictures(type).flatMap((kind) => set[kind]?.[0]?.uploadid ?? []));

/** For a draft: whoever has a picture's signed address can see the ID. */
export const removePictureURLs = (sets: IDPictures[]): IDPictures[] =>
  sets.map((set) =>
    Object.fromEntries(
      Object.entries(set).map(([kind, pictures]) => [
        kind,
        pictures.map(({ uploadid, docid, idtype }) => ({ uploadid, docid, idtype })),
      ]),
    ),
  );
