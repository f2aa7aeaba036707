import type { TabName } from '@/core/navigation/openTab';
import type { DirectoryScreenNames, TabScreenNames } from '@/core/screenNames';

/** The Doctors tab's own pages; between them stands the directory's home. */
export const DoctorsPages = {
  Appointments: 'Flow__Doctors/Appointments',
  Doctors: 'Flow__Doctors/MyDoctors',
} as const;

export type DoctorsPage = (typeof DoctorsPages)[keyof typeof DoctorsPages] | typeof DirectoryScreenNames.FindADoctor;

/** What a notification tells the list of appointments; `opensOn` is that of `openAppointments`. */
type ForAppointments = { fromNotif?: boolean; selectedToken?: string; opensOn?: string };

declare global {
  interface RouteParams {
    Tabbed: { screen?: TabName; params?: object } | undefined;
    /** `onboarding`: the baby book shows its card, and the page keeps still meanwhile. */
    [TabScreenNames.Home]: { onboarding?: boolean } | undefined;
    [TabScreenNames.Doctors]: ({ screen?: DoctorsPage; params?: ForAppointments } & ForAppointments) | undefined;
    /** `screen` is one of `ServicesScreenNames`: the view to show. */
    [TabScreenNames.Services]: { screen?: string; params?: object } | undefined;
    [TabScreenNames.Messages]: undefined;
    [TabScreenNames.Profile]: undefined;
  }
}
