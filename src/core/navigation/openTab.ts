import { CommonActions } from '@react-navigation/native';

import { DirectoryScreenNames, TabScreenNames } from '../screenNames';
import type { RouteName, RouteParamsOf } from './Route';
import { navigationRef } from './references';

/** The patient's files are named like a tab, but open above the tabs. */
export type TabName = Exclude<Extract<RouteName, `Tabbed/${string}`>, 'Tabbed/Files'>;

/**
 * Shows the main tabs, closing what lies above them, and opens the tab of this name ("Tabbed/Doctors") if one is given.
 * False while the app has no navigation yet.
 */
export function openTab<Name extends TabName>(screen?: Name, params?: RouteParamsOf<Name>): boolean {
  if (!navigationRef.isReady()) return false;
  navigationRef.dispatch(CommonActions.navigate('Tabbed', screen ? { screen, params } : undefined, { pop: true }));
  return true;
}

/** `opensOn` names the kind of appointments to show, or a request of that kind by its id; else it is the first kind. */
export const openAppointments = (opensOn?: string) =>
  openTab(TabScreenNames.Doctors, { screen: 'Flow__Doctors/Appointments', opensOn });

export const openMyDoctors = () => openTab(TabScreenNames.Doctors, { screen: 'Flow__Doctors/MyDoctors' });

export const redirectToFindADoctorScreen = () =>
  openTab(TabScreenNames.Doctors, { screen: DirectoryScreenNames.FindADoctor });
