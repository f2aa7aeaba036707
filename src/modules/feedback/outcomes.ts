import { openAppointments, openTab } from '@/core/navigation/openTab';
import { navigationRef } from '@/core/navigation/references';
import { returnTo } from '@/core/navigation/returnTo';
import { TabScreenNames } from '@/core/screenNames';
import { showMessage } from '@/core/snackbar/showMessage';

export const appointmentsList = 'Flow__Doctors/Appointments';

/** From the first question to the recommendation, each of its screens is given its id. */
const isOfSurvey = ({ params = {} }: { params?: object }) => 'surveyid' in params;

/** A prompt may have come up over any screen, such as a half-filled form: then that one is shown again. */
function leaveFor(showList: () => void) {
  const routes = navigationRef.getRootState()?.routes ?? [];
  const beneath = routes[routes.findIndex(isOfSurvey) - 1];
  if (!beneath || beneath.name === 'Tabbed') showList();
  else returnTo(beneath);
}

/** The visit that was asked about is among those that have taken place. */
export const navigateToAppointments = () => leaveFor(() => openAppointments('combined'));
export const navigateToServices = () =>
  leaveFor(() => openTab(TabScreenNames.Services, { screen: 'Flow__Services/Past' }));

/** The message outlasts the screen that sends it. */
export const tell = (type: 'success' | 'error', message: string) =>
  showMessage({ type, message, fallbackToRoot: true });
