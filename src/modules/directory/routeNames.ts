import { DirectoryScreenNames } from '@/core/screenNames';

import type { DirectoryDoctor, Question } from './types';

export const ScreenNames = DirectoryScreenNames;

/** What the health assistant hands on to every doctor that it has led to. */
export type AssistantParams = { _bookingSession?: string; _recommendedSpecializations?: { specialty: string }[] };

declare global {
  interface RouteParams {
    [ScreenNames.SearchResults]: ({ searchText?: string } & AssistantParams) | undefined;
    [ScreenNames.DoctorProfile]: {
      data: DirectoryDoctor;
      _bookingSession?: string;
      _referrer?: string;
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
    [ScreenNames.SavedDoctors]: undefined;
    [ScreenNames.FindADoctor]: undefined;
    /** Which of the directory's lists to show. */
    [ScreenNames.DirectoryHome]: { referenceIndex?: string } | undefined;
  }
}
