/*
 * Tests which screen opens from each part of a doctor's list item, and what a deleted or blocked
 * doctor shows instead. Before each test, a patient signs in and a record is loaded, which puts a
 * real doctor id into the store.
 */
import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

import { DoctorListItem } from './DoctorListItem';

const doctor = { id: 'doctor1', name: 'Cristina Manalo' };
const deletedDoctor = { ...doctor, status: 'deleted' };

let doctorID: string | undefined;

// The doctor has to be in the store, because otherwise the profile closes immediately.
beforeEach(async () => {
  // The order matters: the sign-in supplies the record, and its token is the key under which the
  // store then holds the doctor's id.
  const { own: patientRecord } = (await signIn()).records;
  await verifyAndGetTokenDetailsBatched([{ ...patientRecord, verified: true }]);
  doctorID = store.getState().DoctorPatientsList.data[patientRecord.token]?.doctor;
});

test.each([
  [{ bookingBlocked: false }, 'BOOK', 'FormScreen'],
  [{}, 'Cristina Manalo', 'DoctorProfile'],
  [{ doctorData: deletedDoctor, unclaimedProfiles: [1, 2] }, '2 unverified profiles', 'DoctorProfile'],
])('with the props %j, the button "%s" opens %s', async (props, buttonName, routeName) => {
  // `props` comes last, so the third case replaces `doctorData` with the deleted doctor.
  openComponent(() => <DoctorListItem doctorData={{ ...doctor, id: doctorID }} doctorID={doctorID} {...props} />);
  await userEvent.click(await screen.findByRole('button', { name: buttonName }));
  await waitForRoute(routeName, { doctorID });
});

test('a deleted doctor has no booking button, and booking is blocked by default', async () => {
  openComponent(() => (
    <>
      <DoctorListItem doctorData={doctor} />
      <DoctorListItem doctorData={deletedDoctor} />
    </>
  ));
  await screen.findByText('This doctor is no longer available');
  // `getByRole` throws if it finds two matches, so this line also proves that the deleted doctor
  // has no such button.
  await userEvent.click(screen.getByRole('button', { name: 'BOOK' }));
  await screen.findByText('Doctor is currently unavailable.');
});
