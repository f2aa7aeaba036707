import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

import {
  addID,
  addIDSet,
  addToken,
  createProfile,
  deleteID,
  deleteIDSet,
  deleteProfile,
  deleteToken,
  getAllIDSets,
  getIDSet,
  getProfileIDSets,
  getProfiles,
  getSpecificProfile,
  replaceID,
  updateIDSetDetails,
  updateProfile,
} from './service';

const known = () => store.getState().Profile;
const liza = { firstname: 'Liza', lastname: 'Reyes', birthdate: '1990-07-02', gender: 1, tokens: [] };

async function openProfile() {
  await signIn();
  const { profileid } = await createProfile(liza);
  return profileid;
}

it('keeps the people whom the account acts for', async () => {
  const profileid = await openProfile();
  await waitFor(() => expect(known().profileDetails).toEqual({ [profileid]: { ...liza, profileid } }));

  await updateProfile(profileid, { firstname: 'Elisa' });
  await addToken(profileid, 'record1');
  await addToken(profileid, 'record2');
  await deleteToken(profileid, 'record1');
  expect(await getSpecificProfile(profileid)).toMatchObject({ firstname: 'Elisa', tokens: ['record2'] });

  await deleteProfile(profileid);
  await getProfiles();
  expect(known()).toMatchObject({ profiles: [], profileDetails: {} });
});

it('lists, adds, changes and deletes discount IDs', async () => {
  const profileid = await openProfile();
  const { _id: idsetid } = await addIDSet(profileid, { name: 'Liza Reyes', idtype: 'pwd' });
  const { _id: other } = await addIDSet(profileid, { name: 'Another', idtype: 'sc' });
  const set = { profileid, idsetid };
  await addID({ ...set, itemtype: 'idfront', docid: 'front' });
  await addID({ ...set, itemtype: 'idback', docid: 'back' });
  await replaceID({ ...set, itemtype: 'idfront', docid: 'front', newdocid: 'sharper/front' });
  await deleteID({ ...set, docid: 'back' });
  await getAllIDSets();
  const ids = { idfront: { itemtype: 'idfront', docid: 'sharper/front' } };
  expect(known().idSets[profileid]?.[idsetid]).toEqual({ name: 'Liza Reyes', idtype: 'pwd', ids });

  await updateIDSetDetails(profileid, idsetid, { name: 'L. Reyes', idtype: 'sc' });
  expect(known().idSets[profileid]?.[idsetid]).toEqual({ name: 'L. Reyes', idtype: 'sc', ids });
  expect(await getIDSet(profileid, idsetid)).toMatchObject({ name: 'L. Reyes', ids: Object.values(ids) });

  await deleteIDSet(profileid, other);
  expect(await getProfileIDSets(profileid)).toMatchObject([{ _id: idsetid }]);
  await getAllIDSets();
  expect(known().idSetsIDs).toEqual([{ idsetid, profileid }]);
});

it('fails where the back end refuses, and keeps what is known', async () => {
  const profileid = await openProfile();
  await waitFor(() => expect(known().profiles).toEqual([profileid]));
  await control.fault({ path: '/api/profile/create', method: 'POST', status: 200, body: { result: 0 } });

  await expect(createProfile(liza)).rejects.toBeDefined();
  await expect(addIDSet('unknown', { name: 'Liza', idtype: 'sc' })).rejects.toBeDefined();
  await expect(updateIDSetDetails(profileid, 'unknown', { name: 'Liza', idtype: 'sc' })).rejects.toBeDefined();
  expect(known().profiles).toEqual([profileid]);
  expect(known().idSets).not.toHaveProperty(profileid);
});
