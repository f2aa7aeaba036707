/** The fields that a doctor, patient, account or staff member can have in responses of the back end. */
export type AnyPerson = {
  id?: string;
  _id?: string;
  name?: string;
  displayname?: string;
  firstname?: string;
  middlename?: string;
  lastname?: string;
  birthdate?: string;
  profile_url?: string | null;
  avatar?: string | null;
  noAvatarBorder?: boolean;
  gender?: string | number;
  sex?: string | number;
};

/** Creates the user that an avatar or a chat bubble shows. */
export const userMaker = ({ id, _id, name, displayname, ...person }: AnyPerson = {}) => ({
  id,
  // In a `StoredPatient`, `id` is the patient key, and `_id` is the back end's id.
  _id: _id || id,
  name: displayname || name,
  avatar: person.profile_url || person.avatar,
  noAvatarBorder: person.noAvatarBorder,
  gender: person.gender ?? person.sex,
});
