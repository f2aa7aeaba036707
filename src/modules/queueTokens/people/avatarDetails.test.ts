/*
 * Checks that the details of an avatar survive the conversion to flat props and back, and which
 * changes count as a difference.
 */
import { getAvatarDetailsFromProps, isPropsAvatarDetailsDifferent, selectAvatarDetails } from './avatarDetails';

const doctor = { id: 'd1', _id: '1', profile_url: 'ana.png', name: 'Ana', mainspecialty: 'Pediatrics', usertag: 'ana' };

it('converts an avatar to props and back, and finds differences between props', () => {
  const props = selectAvatarDetails(doctor, 'doctor');
  // `profile_url` becomes the detail `avatar`. The name "profile_doctor__id" has two underscores,
  // because the field `_id` brings its own.
  expect(props).toMatchObject({ profile_doctor_id: 'd1', profile_doctor__id: '1', profile_doctor_avatar: 'ana.png' });
  expect(getAvatarDetailsFromProps(props, 'doctor')).toEqual({
    id: 'd1',
    _id: '1',
    avatar: 'ana.png',
    name: 'Ana',
    mainspecialty: 'Pediatrics',
  });
  const isDifferentAfter = (changes: object) => {
    const changedProps = selectAvatarDetails({ ...doctor, ...changes }, 'doctor');
    return isPropsAvatarDetailsDifferent(props, changedProps, 'doctor');
  };
  // `usertag` isn't one of the selected details, so changing it makes no difference.
  expect(isDifferentAfter({ usertag: 'new' })).toBe(false);
  expect(isDifferentAfter({ name: 'Anna' })).toBe(true);
});
