import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { fetchSearchPage } from '@/modules/directory/search/fetchSearchPage';

import { callAPI } from './api';
import { signIn } from './signIn';

it('accepts a booking with every doctor who is not retired, on the earliest day that the app offers', async () => {
  const { accesstoken, mobilenumber } = await signIn();
  const { results } = (await fetchSearchPage({ limit: 300 })).data;
  const patient = {
    firstname: 'Nena',
    lastname: 'Cruz',
    mobilenumber,
    birthdate: getPhilippineToday().add(-9, 'year').format('MM/DD/YYYY'),
  };

  const rejectedDoctors = [];
  for (const { _source, _setup } of results.hits) {
    const { usertag = '' } = _source;
    // `eas` is the doctor's earliest available schedule.
    const { clinic, day } = _setup.eas ?? {};
    const appointmentdate = (day ? toInstant(day) : getPhilippineToday()).format('MM/DD/YYYY');
    const bookingRequest = {
      ...patient,
      usertag,
      appointmentdate,
      clinicid: clinic?.clinicid,
      virtualconsult: clinic?.virtual,
    };
    const { result } = await callAPI('post', '/patient/register', bookingRequest, `Access ${accesstoken}`);
    const isAccepted = result > 0;
    if (!isAccepted) rejectedDoctors.push(usertag);
  }
  expect(results.hits).toHaveLength(300);
  // This doctor has retired.
  expect(rejectedDoctors).toEqual(['emagsino']);
});
