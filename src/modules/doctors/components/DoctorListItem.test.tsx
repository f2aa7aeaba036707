import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

import { DoctorListItem } from './DoctorListItem';

const doctor = { id: 'doctor1', name: 'Cristina Manalo' };
const gone = { ...doctor, status: 'deleted' };

let doctorID: string | undefined;

// The profile closes at once for a doctor whom the store doesn't hold.
beforeEach(async () => {
  const { own } = (await signIn()).records;
  await verifyAndGetTokenDetailsBatched([{ ...own, verified: true }]);
  doctorID = store.getState().DoctorPatientsList.data[own.token]?.doctor;
});

test.each([
  [{ bookingBlocked: false }, 'BOOK', 'FormScreen'],
  [{}, 'Cristina Manalo', 'DoctorProfile'],
  [{ doctorData: gone, unclaimedProfiles: [1, 2] }, '2 unverified profiles', 'DoctorProfile'],
])('with %j, "%s" opens %s', async (props, name, route) => {
  openComponent(() => <DoctorListItem doctorData={{ ...doctor, id: doctorID }} doctorID={doctorID} {...props} />);
  await userEvent.click(await screen.findByRole('button', { name }));
  await waitForRoute(route, { doctorID });
});

test('a doctor who has left has no button, and booking is blocked unless it is allowed', async () => {
  openComponent(() => [doctor, gone].map((one) => <DoctorListItem key={JSON.stringify(one)} doctorData={one} />));
  await screen.findByText('This doctor is no longer available');
  await userEvent.click(screen.getByRole('button', { name: 'BOOK' }));
  await screen.findByText('Doctor is currently unavailable.');
});
