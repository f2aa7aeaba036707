import { openAppointments, openTab } from '@/core/navigation/openTab';
import { navigationRef } from '@/core/navigation/references';
import { returnTo } from '@/core/navigation/returnTo';
import { TabScreenNames } from '@/core/screenNames';
import { showMessage } from '@/core/snackbar/showMessage';

/** All screens of a survey have a `surveyid` in their route params. */
const isSurveyRoute = ({ params = {} }: { params?: object }) => 'surveyid' in params;

type LeaveOptions = {
  /** Called only if the survey was opened from the main tabs. */
  ifOpenedFromTabs: () => void;
};

/**
 * Closes the screens of a survey. If the survey was opened above another screen than the main tabs, returns to that
 * screen, for example to a form with unsaved input.
 */
function leaveSurvey({ ifOpenedFromTabs }: LeaveOptions) {
  const routes = navigationRef.getRootState()?.routes ?? [];
  const previousRoute = routes[routes.findIndex(isSurveyRoute) - 1];
  const hasCoveredScreen = previousRoute && previousRoute.name !== 'Tabbed';
  if (hasCoveredScreen) returnTo(previousRoute);
  else ifOpenedFromTabs();
}

/** Leaves a survey about a consultation. If it was opened from the main tabs, opens the list of consultations. */
export const navigateToAppointments = () => leaveSurvey({ ifOpenedFromTabs: () => openAppointments('combined') });

/** Leaves a survey about an order. If it was opened from the main tabs, opens the list of past orders. */
export const navigateToServices = () =>
  leaveSurvey({ ifOpenedFromTabs: () => openTab(TabScreenNames.Services, { screen: 'Flow__Services/Past' }) });

/** Shows whether a form was sent. The message stays visible when the screen of the form closes. */
export const showResult = (type: 'success' | 'error', message: string) =>
  showMessage({ type, message, fallbackToRoot: true });
