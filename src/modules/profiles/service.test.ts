import { sandbox } from '@test/sandbox';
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

const getProfileState = () => store.getState().Profile;
const liza = { firstname: 'Liza', lastname: 'Reyes', birthdate: '1990-07-02', gender: 1, tokens: [] };

async function signInWithProfile() {
  await signIn();
  const { profileid } = await createProfile(liza);
  return profileid;
}

it('creates, changes and deletes a profile', async () => {
  const profileid = await signInWithProfile();
  await waitFor(() => expect(getProfileState().profileDetails).toEqual({ [profileid]: { ...liza, profileid } }));

  await updateProfile(profileid, { firstname: 'Elisa' });
  await addToken(profileid, 'record1');
  await addToken(profileid, 'record2');
  await deleteToken(profileid, 'record1');
  expect(await getSpecificProfile(profileid)).toMatchObject({ firstname: 'Elisa', tokens: ['record2'] });

  await deleteProfile(profileid);
  await getProfiles();
  expect(getProfileState()).toMatchObject({ profiles: [], profileDetails: {} });
});

it('adds, changes and deletes ID sets', async () => {
  const profileid = await signInWithProfile();
  const { _id: idsetid } = await addIDSet(profileid, { name: 'Liza Reyes', idtype: 'pwd' });
  const { _id: otherId } = await addIDSet(profileid, { name: 'Another', idtype: 'sc' });
  const idSetIds = { profileid, idsetid };
  await addID({ ...idSetIds, itemtype: 'idfront', docid: 'front' });
  await addID({ ...idSetIds, itemtype: 'idback', docid: 'back' });
  await replaceID({ ...idSetIds, itemtype: 'idfront', docid: 'front', newdocid: 'sharper/front' });
  await deleteID({ ...idSetIds, docid: 'back' });
  await getAllIDSets();
  const ids = { idfront: { itemtype: 'idfront', docid: 'sharper/front' } };
  expect(getProfileState().idSets[profileid]?.[idsetid]).toEqual({ name: 'Liza Reyes', idtype: 'pwd', ids });

  await updateIDSetDetails(profileid, idsetid, { name: 'L. Reyes', idtype: 'sc' });
  expect(getProfileState().idSets[profileid]?.[idsetid]).toEqual({ name: 'L. Reyes', idtype: 'sc', ids });
  expect(await getIDSet(profileid, idsetid)).toMatchObject({ name: 'L. Reyes', ids: Object.values(ids) });

  await deleteIDSet(profileid, otherId);
  expect(await getProfileIDSets(profileid)).toMatchObject([{ _id: idsetid }]);
  await getAllIDSets();
  expect(getProfileState().idSetsIDs).toEqual([{ idsetid, profileid }]);
});

it('rejects if the back end rejects a request, and keeps the stored profiles', async () => {
  const profileid = await signInWithProfile();
  await waitFor(() => expect(getProfileState().profiles).toEqual([profileid]));
  await sandbox.addFault({ path: '/api/profile/create', method: 'POST', status: 200, body: { result: 0 } });

  await expect(createProfile(liza)).rejects.toBeDefined();
  await expect(addIDSet('unknown', { name: 'Liza', idtype: 'sc' })).rejects.toBeDefined();
  await expect(updateIDSetDetails(profileid, 'unknown', { name: 'Liza', idtype: 'sc' })).rejects.toBeDefined();
  expect(getProfileState().profiles).toEqual([profileid]);
  expect(getProfileState().idSets).not.toHaveProperty(profileid);
});
