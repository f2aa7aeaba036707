import { CommonActions } from '@react-navigation/native';

import { DirectoryScreenNames, TabScreenNames } from '../screenNames';
import type { RouteName, RouteParamsOf } from './Route';
import { navigationRef } from './references';

/** 'Tabbed/Files' is excluded: despite its name, this route is not a tab but a screen that opens above the tabs. */
export type TabName = Exclude<Extract<RouteName, `Tabbed/${string}`>, 'Tabbed/Files'>;

/** Shows the main tabs and closes the screens above them. Returns false if the navigation is not ready yet. */
export function openTab<Name extends TabName>(tabName?: Name, params?: RouteParamsOf<Name>): boolean {
  if (!navigationRef.isReady()) return false;
  const tabParams = tabName ? { screen: tabName, params } : undefined;
  navigationRef.dispatch(CommonActions.navigate('Tabbed', tabParams, { pop: true }));
  return true;
}

/**
 * Opens the list of appointments. Pass the name of a category, such as "declined", or the id of an appointment or
 * request. With an id, the list shows the category that contains this appointment.
 */
export const openAppointments = (categoryOrAppointmentId?: string) =>
  openTab(TabScreenNames.Doctors, { screen: 'Flow__Doctors/Appointments', opensOn: categoryOrAppointmentId });

export const openMyDoctors = () => openTab(TabScreenNames.Doctors, { screen: 'Flow__Doctors/MyDoctors' });

export const redirectToFindADoctorScreen = () =>
  openTab(TabScreenNames.Doctors, { screen: DirectoryScreenNames.FindADoctor });
