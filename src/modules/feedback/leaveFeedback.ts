import { openAppointments, openTab } from '@/core/navigation/openTab';
import { navigationRef } from '@/core/navigation/references';
import { returnTo } from '@/core/navigation/returnTo';
import { TabScreenNames } from '@/core/screenNames';
import { showMessage } from '@/core/snackbar/showMessage';

/** All screens of a survey have a `surveyid` in their route params. */
const isSurveyRoute = ({ params = {} }: { params?: object }) => 'surveyid' in params;

/**
 * Closes the screens of a survey. If the survey was opened from the main tabs, calls `openAppointmentsOrOrders`.
 * Otherwise, returns to the screen below the survey, for example to a form with unsaved input.
 */
function leaveSurvey({ openAppointmentsOrOrders }: { openAppointmentsOrOrders: () => void }) {
  const openRoutes = navigationRef.getRootState()?.routes ?? [];
  const firstSurveyIndex = openRoutes.findIndex(isSurveyRoute);
  const routeBelowSurvey = openRoutes[firstSurveyIndex - 1];
  const wasOpenedFromTabs = !routeBelowSurvey || routeBelowSurvey.name === 'Tabbed';
  if (wasOpenedFromTabs) openAppointmentsOrOrders();
  else returnTo(routeBelowSurvey);
}

/** Closes a survey about a consultation. If it was opened from the main tabs, opens the list of consultations. */
export const navigateToAppointments = () =>
  leaveSurvey({ openAppointmentsOrOrders: () => openAppointments('combined') });

/** Closes a survey about an order. If it was opened from the main tabs, opens the list of past orders. */
export const navigateToServices = () =>
  leaveSurvey({ openAppointmentsOrOrders: () => openTab(TabScreenNames.Services, { screen: 'Flow__Services/Past' }) });

/** Shows whether a form was sent. The message stays visible when the screen of the form closes. */
export const showResult = (type: 'success' | 'error', message: string) =>
  showMessage({ type, message, fallbackToRoot: true });
