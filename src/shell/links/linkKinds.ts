import { redirectSurveyPrompt } from '@/modules/feedback/prompts';

import { requestChat } from '../entries';
import type { Link, OpenScreen } from './Link';
import { followRecordLink } from './recordLinks';
import { withAccount } from './withAccount';

type LinkKind = {
  /** A link is of this kind when its query has a value for each of these. */
  keys: string[];
  follow: (link: Link, open: OpenScreen) => unknown;
};

/** What links do that say it in their query. The first kind that fits counts; a feature adds its own. */
export const linkKinds: LinkKind[] = [
  {
    keys: ['surveyid'],
    follow: ({ values: { surveyid = '' } }, open) => withAccount('', () => redirectSurveyPrompt(surveyid, open)),
  },
  {
    keys: ['token', 'fulfillmenttransactionid'],
    follow({ address, values }, open) {
      const { fulfillmenttransactionid: params = '' } = values;
      return followRecordLink({ address, values: { ...values, type: 'loyaltypoints', params } }, open);
    },
  },
  {
    keys: ['healthupdateresponseid'],
    follow: ({ values }, open) =>
      open({ name: 'profile/healthUpdate', params: { responseid: values.healthupdateresponseid ?? '' } }),
  },
  { keys: ['token'], follow: followRecordLink },
  {
    keys: ['requesttoken'],
    follow: ({ values }, open) =>
      withAccount('', async () => {
        const entry = await requestChat(values.requesttoken);
        if (entry) await open(entry);
      }),
  },
];
