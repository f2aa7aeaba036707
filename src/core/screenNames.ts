/** The route name of the navigator that contains the main tabs. */
export const tabsFlowName = 'Tabbed';
/** `Records` and `Files` aren't tabs, although their route names look like those of tabs. */
export const TabScreenNames = {
  Home: 'Tabbed/Home',
  Doctors: 'Tabbed/Doctors',
  Records: 'Tabbed/Records',
  Services: 'Tabbed/Services',
  Messages: 'Tabbed/Messages',
  Files: 'Tabbed/Files',
  Profile: 'Tabbed/Profile',
} as const;

/**
 * Route names of the features `directory` and `doctors`. They are in this folder because shared code also opens
 * these screens. Their params are in `directory/routeNames.ts`.
 */
export const DirectoryScreenNames = {
  SavedDoctors: 'Flow__NativeBooking/SavedDoctors',
  FindADoctor: 'Flow__NativeBooking/FindADoctor',
  SearchResults: 'Flow__NativeBooking/SearchResults',
  DoctorProfile: 'Flow__NativeBooking/DoctorProfile',
  DoctorSearch: 'Flow__NativeBooking/DoctorSearch',
  SearchFilter: 'Flow__NativeBooking/SearchFilter',
  FAQItems: 'Flow__NativeBooking/FAQItems',
  LinkingDoctorSearch: 'Flow__Linking/LinkingDoctorSearch',
  DirectoryHome: 'Flow__NativeBooking/DirectoryHome',
} as const;

/** The name of the "Find a doctor" screen in the ids of analytics events. */
export const AnalyticsScreenIDs = { FindADoctor: 'DoctorsFindDoctor' } as const;

/** The names under which these routes appear in analytics. Other routes appear under their route name. */
export const ScreenIDs: Readonly<Record<string, string>> = {
  [TabScreenNames.Home]: 'Home',
  [TabScreenNames.Doctors]: 'Doctors',
  [TabScreenNames.Services]: 'Services',
  [TabScreenNames.Files]: 'Files',
  [TabScreenNames.Messages]: 'Messages',
  [DirectoryScreenNames.DoctorSearch]: 'DoctorSearch',
  [DirectoryScreenNames.SearchResults]: 'SearchResults',
  [DirectoryScreenNames.DoctorProfile]: 'DoctorProfile',
  'Flow__MedicineOrders/OrderDetails_HomeServiceLabs': 'HomeServiceBookingDetails',
  'Flow__MedicineOrders/OrderDetails_VXHPExpress': 'VXHPExpressBookingDetails',
  'Flow__MedicineOrders/LabOrderDetails': 'HPLabBookingDetails',
};
