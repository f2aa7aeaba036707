import { redirectSurveyPrompt } from '@/modules/feedback/prompts';

import { findRequestChatRoute } from '../sharedRoutes';
import type { Link, OpenScreen } from './Link';
import { followRecordLink } from './recordLinks';
import { runIfSignedIn } from './runIfSignedIn';

type LinkType = {
  /** A link has this type if its query has a value for each of these keys. */
  requiredKeys: string[];
  follow: (link: Link, openScreen: OpenScreen) => unknown;
};

/** The types of links that are recognised by their query alone. If several types match, the first one counts. */
export const linkTypes: LinkType[] = [
  {
    requiredKeys: ['surveyid'],
    follow: ({ query: { surveyid = '' } }, openScreen) =>
      runIfSignedIn(() => redirectSurveyPrompt(surveyid, openScreen)),
  },
  {
    requiredKeys: ['token', 'fulfillmenttransactionid'],
    follow({ url, query }, openScreen) {
      // `followRecordLink` opens the loyalty points for this `type`, but only if `params` has a value too.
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
