import { getAvatarDetailsFromProps, isPropsAvatarDetailsDifferent, selectAvatarDetails } from './avatarDetails';

const doctor = { id: 'd1', _id: '1', profile_url: 'ana.png', name: 'Ana', mainspecialty: 'Pediatrics', usertag: 'ana' };

it('takes an avatar apart, puts it together, and sees what has changed of it', () => {
  const props = selectAvatarDetails(doctor, 'doctor');
  expect(props).toMatchObject({ profile_doctor_id: 'd1', profile_doctor__id: '1', profile_doctor_avatar: 'ana.png' });
  expect(getAvatarDetailsFromProps(props, 'doctor')).toEqual({
    id: 'd1',
    _id: '1',
    avatar: 'ana.png',
    name: 'Ana',
    mainspecialty: 'Pediatrics',
  });
  const isDifferent = (other: object) =>
    isPropsAvatarDetailsDifferent(props, selectAvatarDetails({ ...doctor, ...other }, 'doctor'), 'doctor');
  expect([isDifferent({ usertag: 'new' }), isDifferent({ name: 'Anna' })]).toEqual([false, true]);
});
