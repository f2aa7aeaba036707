import type { TabName } from '@/core/navigation/openTab';
import type { DirectoryScreenNames, TabScreenNames } from '@/core/screenNames';

/** Two of the three pages of the Doctors tab. The third page belongs to the doctor directory. */
export const DoctorsPages = {
  Appointments: 'Flow__Doctors/Appointments',
  Doctors: 'Flow__Doctors/MyDoctors',
} as const;

export type DoctorsPage = (typeof DoctorsPages)[keyof typeof DoctorsPages] | typeof DirectoryScreenNames.FindADoctor;

type AppointmentsParams = {
  /** Whether a notification has opened the list. If so, the list fetches the appointments of `selectedToken`. */
  fromNotif?: boolean;
  /** The token of the patient record (a patient's data at one doctor) that the notification is about. */
  selectedToken?: string;
  /** The name of the category to show, or the id of an appointment in this category. */
  opensOn?: string;
};

declare global {
  interface RouteParams {
    Tabbed: { screen?: TabName; params?: object } | undefined;
    /**
     * With `onboarding`, an animation introduces the card of the baby book (the health records of the babies). The page
     * can't be scrolled during the animation.
     */
    [TabScreenNames.Home]: { onboarding?: boolean } | undefined;
    [TabScreenNames.Doctors]: ({ screen?: DoctorsPage; params?: AppointmentsParams } & AppointmentsParams) | undefined;
    /** `screen` is one of `ServicesScreenNames`, and selects the view to show. */
    [TabScreenNames.Services]: { screen?: string; params?: object } | undefined;
    [TabScreenNames.Messages]: undefined;
    [TabScreenNames.Profile]: undefined;
  }
}
