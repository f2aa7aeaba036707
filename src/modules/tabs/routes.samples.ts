import type { ResilienceCase, ResilienceCases } from '@test/resilience/ResilienceCase';

/** Creates the test case for a tab, or for one page of a tab that has several pages. */
const createTabCase = (tabName: string, pageName?: string): ResilienceCase => ({
  route: 'Tabbed',
  opensWithoutRecords: true,
  params: () => ({ screen: tabName, params: pageName && { screen: pageName } }),
});

/**
 * The app leaves out a doctor's middle name. If a response doesn't say which name is the middle name, the app shows all
 * names instead of this text.
 */
const optionalTexts = /^Miguel Tolentino$/;

export const resilienceCases: ResilienceCases = {
  // These texts belong to offers. The app doesn't retry a failed request for offers until the patient opens Home again.
  Tabbed: { opensWithoutRecords: true, temporaryTexts: /MyFreeStyle|Glucose|First Sensor/, optionalTexts },
  'Tabbed/Doctors/Appointments': { ...createTabCase('Tabbed/Doctors', 'Flow__Doctors/Appointments'), optionalTexts },
  'Tabbed/Doctors/FindADoctor': {
    ...createTabCase('Tabbed/Doctors', 'Flow__NativeBooking/FindADoctor'),
    whyLoading: 'Rows outside of the viewport show a spinner until the patient scrolls to them.',
  },
  'Tabbed/Doctors/MyDoctors': createTabCase('Tabbed/Doctors', 'Flow__Doctors/MyDoctors'),
  'Tabbed/Services/All': {
    ...createTabCase('Tabbed/Services', 'Flow__Services/All'),
    whyNoError: 'Only the tiles that open the doctor directory are missing.',
  },
  'Tabbed/Services/Ongoing': createTabCase('Tabbed/Services', 'Flow__Services/Ongoing'),
  'Tabbed/Services/Past': createTabCase('Tabbed/Services', 'Flow__Services/Past'),
  'Tabbed/Messages': createTabCase('Tabbed/Messages'),
  'Tabbed/Profile': { ...createTabCase('Tabbed/Profile'), whyNoError: 'The balance is shown as "--".' },
};
