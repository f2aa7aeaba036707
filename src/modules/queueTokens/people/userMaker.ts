/** A doctor, patient, account or staff member, whatever the back end knows of them. */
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

/** Whom an avatar or a chat bubble shows. */
export const userMaker = ({ id, _id, name, displayname, ...person }: AnyPerson = {}) => ({
  id,
  _id: _id || id,
  name: displayname || name,
  avatar: person.profile_url || person.avatar,
  noAvatarBorder: person.noAvatarBorder,
  gender: person.gender ?? person.sex,
});
