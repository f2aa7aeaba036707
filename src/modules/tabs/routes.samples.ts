import type { ResilienceCase, ResilienceCases } from '@test/resilience/ResilienceCase';

const tab = (screen: string, page?: string): ResilienceCase => ({
  route: 'Tabbed',
  isFirstScreen: true,
  params: () => ({ screen, params: page && { screen: page } }),
});

/** A doctor's name is longer where the record doesn't tell which of its parts is the middle one. */
const optionalTexts = /^Miguel Tolentino$/;

export const resilienceCases: ResilienceCases = {
  // Offers are no part of the patient's records; they are asked for again at the next visit.
  Tabbed: { isFirstScreen: true, temporaryTexts: /MyFreeStyle|Glucose|First Sensor/, optionalTexts },
  'Tabbed/Doctors/Appointments': { ...tab('Tabbed/Doctors', 'Flow__Doctors/Appointments'), optionalTexts },
  'Tabbed/Doctors/FindADoctor': {
    ...tab('Tabbed/Doctors', 'Flow__NativeBooking/FindADoctor'),
    whyLoading: 'Rows beyond the screen’s edge turn until they are scrolled to.',
  },
  'Tabbed/Doctors/MyDoctors': tab('Tabbed/Doctors', 'Flow__Doctors/MyDoctors'),
  'Tabbed/Services/All': {
    ...tab('Tabbed/Services', 'Flow__Services/All'),
    whyNoError: 'Only the tiles that lead to the directory are missing.',
  },
  'Tabbed/Services/Ongoing': tab('Tabbed/Services', 'Flow__Services/Ongoing'),
  'Tabbed/Services/Past': tab('Tabbed/Services', 'Flow__Services/Past'),
  'Tabbed/Messages': tab('Tabbed/Messages'),
  'Tabbed/Profile': { ...tab('Tabbed/Profile'), whyNoError: 'The balance reads "--".' },
};
