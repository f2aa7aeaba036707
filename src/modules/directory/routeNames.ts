import { DirectoryScreenNames } from '@/core/screenNames';

import type { DirectoryDoctor, Question, SearchedFor } from './types';

export const ScreenNames = DirectoryScreenNames;

/** What the health assistant hands on to every doctor that it has led to. */
export type AssistantParams = { _bookingSession?: string; _recommendedSpecializations?: { specialty: string }[] };

/** The two parts of a link's path, or `isSearch`; and the link's query, whatever that holds. */
export type LinkParams = Record<string, unknown>;

declare global {
  interface RouteParams {
    [ScreenNames.SearchResults]: ({ searchText?: string } & AssistantParams) | undefined;
    [ScreenNames.DoctorProfile]: {
      data: DirectoryDoctor;
      _bookingSession?: string;
      _referrer?: string;
      /** For the booking, where the patient's own search has none of these. */
      filters?: SearchedFor;
      /** An on-demand booking that exists already. */
      bookingID?: string;
    };
    [ScreenNames.FAQItems]: {
      data?: Question[];
      /** Whose questions to fetch where none are given. */
      usertag?: string;
      /** The parameters of a chat with the doctor. */
      chatData?: RouteParams['Flow__Chat/ChatScreen'] & RouteParams['Flow__Chat/RequestChatScreen'];
    };
    [ScreenNames.DoctorSearch]: { searchText?: string } | undefined;
    /** The item selector may open it with its answer, under the route's own name. */
    [ScreenNames.SearchFilter]: { [ScreenNames.SearchFilter]?: object } | undefined;
    [ScreenNames.LinkingDoctorSearch]: LinkParams;
    Modal__InactiveDoctor: { specializations?: string[] } | undefined;
    Modal__ReferralSelectDoctor: { usertags: string[]; forBooking?: boolean; selected?: string };
    /** A doctor with whom the account has patient records. */
    DoctorProfile: { doctorID?: string; fromClaimScreen?: boolean } | undefined;
    [ScreenNames.SavedDoctors]: undefined;
    [ScreenNames.FindADoctor]: undefined;
    /** Which of the directory's lists to show. */
    [ScreenNames.DirectoryHome]: { referenceIndex?: string } | undefined;
  }
}
