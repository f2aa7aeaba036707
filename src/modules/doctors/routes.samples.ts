import type { RouteSamples } from '@test/phone/RouteSamples';

import { findDoctor } from '@/modules/directory/service';

export const samples: RouteSamples = {
  'Flow__NativeBooking/DoctorProfile': async () => ({ data: (await findDoctor('rvillare')) ?? {} }),
  'Flow__NativeBooking/FAQItems': () => ({ usertag: 'rvillare' }),
};
