import { CommonActions } from '@react-navigation/native';

import { TabScreenNames } from '../screenNames';
import { navigationRef } from './references';

/**
 * Shows the main tabs, closing what lies above them, and opens the tab of this name ("Tabbed/Doctors") if one is given.
 * False while the app has no navigation yet.
 */
export function openTab(screen?: string, params?: object): boolean {
  if (!navigationRef.isReady()) return false;
  navigationRef.dispatch(CommonActions.navigate('Tabbed', screen ? { screen, params } : undefined, { pop: true }));
  return true;
}

export const openMyDoctors = () => openTab(TabScreenNames.Doctors, { screen: 'Flow__Doctors/MyDoctors' });
