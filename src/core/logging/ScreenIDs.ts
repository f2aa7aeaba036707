/** How analytics call a route; one that isn't here goes by its own name. */
export const ScreenIDs: Record<string, string | undefined> = {
  'Tabbed/Home': 'Home',
  'Tabbed/Doctors': 'Doctors',
  'Tabbed/Services': 'Services',
  'Tabbed/Files': 'Files',
  'Tabbed/Messages': 'Messages',
  'Flow__NativeBooking/DoctorSearch': 'DoctorSearch',
  'Flow__NativeBooking/SearchResults': 'SearchResults',
  'Flow__NativeBooking/DoctorProfile': 'DoctorProfile',
  'Flow__MedicineOrders/OrderDetails_HomeServiceLabs': 'HomeServiceBookingDetails',
  'Flow__MedicineOrders/OrderDetails_VXHPExpress': 'VXHPExpressBookingDetails',
  'Flow__MedicineOrders/LabOrderDetails': 'HPLabBookingDetails',
};

export const screenIDOf = (routeName: string) => ScreenIDs[routeName] ?? routeName;
