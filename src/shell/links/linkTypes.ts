import { redirectSurveyPrompt } from '@/modules/feedback/prompts';

import { findRequestChatRoute } from '../sharedRoutes';
import type { Link, OpenScreen } from './Link';
import { followRecordLink } from './recordLinks';
import { runIfSignedIn } from './runIfSignedIn';

type LinkType = {
  /** A link has this type if its query contains all these keys with a value. */
  requiredKeys: string[];
  follow: (link: Link, openScreen: OpenScreen) => unknown;
};

/** The types of links that the app recognises by their query. The first matching type counts. */
export const queryLinkTypes: LinkType[] = [
  {
    requiredKeys: ['surveyid'],
    follow: ({ query: { surveyid = '' } }, openScreen) =>
      runIfSignedIn(() => redirectSurveyPrompt(surveyid, openScreen)),
  },
  {
    requiredKeys: ['token', 'fulfillmenttransactionid'],
    follow({ url, query }, openScreen) {
      // `followRecordLink` ignores links without `params`. For this type of link, any value works.
      const recordQuery = { ...query, type: 'loyaltypoints', params: query.fulfillmenttransactionid ?? '' };
      return followRecordLink({ url, query: recordQuery }, openScreen);
    },
  },
  {
    requiredKeys: ['healthupdateresponseid'],
    follow: ({ query }, openScreen) =>
      openScreen({ name: 'profile/healthUpdate', params: { responseid: query.healthupdateresponseid ?? '' } }),
  },
  { requiredKeys: ['token'], follow: followRecordLink },
  {
    requiredKeys: ['requesttoken'],
    follow: ({ query }, openScreen) =>
      runIfSignedIn(async () => {
        const route = await findRequestChatRoute(query.requesttoken);
        if (route) await openScreen(route);
      }),
  },
];
