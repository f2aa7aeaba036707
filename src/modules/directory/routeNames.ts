import { DirectoryScreenNames } from '@/core/screenNames';

import type { BookingFormFilters, DirectoryDoctor, Question } from './types';

/** Route names of this feature and of the feature `doctors`. */
export const ScreenNames = DirectoryScreenNames;

/**
 * Additional route params if the patient opens the search results from the health assistant (a chatbot). The results
 * screen passes these params on to the doctor's profile.
 */
export type AssistantParams = { _bookingSession?: string; _recommendedSpecializations?: { specialty: string }[] };

/**
 * The route params from a link to a doctor search. A link such as "…/specializations/cardiology" contains `filterKey`
 * and `filterValue`. A link with a query contains `isSearch` and the parameters of the query.
 */
export type LinkParams = Record<string, unknown>;

declare global {
  interface RouteParams {
    [ScreenNames.SearchResults]: ({ searchText?: string } & AssistantParams) | undefined;
    /** The profile of any doctor of the directory. */
    [ScreenNames.DoctorProfile]: {
      data: DirectoryDoctor;
      _bookingSession?: string;
      _referrer?: string;
      /** The filters that prefill the booking form. By default, the form uses the filters of the patient's search. */
      filters?: BookingFormFilters;
      /** The id of an existing on-demand booking. */
      bookingID?: string;
    };
    [ScreenNames.FAQItems]: {
      data?: Question[];
      /** Without `data`, the screen fetches the questions of this doctor. */
      usertag?: string;
      chatData?: RouteParams['Flow__Chat/ChatScreen'] & RouteParams['Flow__Chat/RequestChatScreen'];
    };
    [ScreenNames.DoctorSearch]: { searchText?: string } | undefined;
    /**
     * The item selector (the screen where the patient selects the values of a filter) passes the selected values to
     * this screen.
     */
    [ScreenNames.SearchFilter]: { [ScreenNames.SearchFilter]?: object } | undefined;
    [ScreenNames.LinkingDoctorSearch]: LinkParams;
    Modal__InactiveDoctor: { specializations?: string[] } | undefined;
    Modal__ReferralSelectDoctor: { usertags: string[]; forBooking?: boolean; selected?: string };
    /** The profile of a doctor who has a record of one of the account's patients. */
    DoctorProfile: { doctorID?: string; fromClaimScreen?: boolean } | undefined;
    [ScreenNames.SavedDoctors]: undefined;
    [ScreenNames.FindADoctor]: undefined;
    /** `referenceIndex` is the id of the list to show, such as "doctor-hospitals". */
    [ScreenNames.DirectoryHome]: { referenceIndex?: string } | undefined;
  }
}
