import { openTab } from '@/core/navigation/openTab';
import { TabScreenNames } from '@/core/screenNames';
import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';

export const appointmentsList = 'Flow__Doctors/Appointments';

export const navigateToAppointments = () => openTab(TabScreenNames.Doctors, { screen: appointmentsList });
export const navigateToServices = () => openTab(TabScreenNames.Services, { screen: 'Flow__Services/Past' });

/** The message outlasts the screen that sends it. */
export const tell = (type: 'success' | 'error', message: string) =>
  SnackbarContextProvider.show({ type, message, fallbackToRoot: true });
