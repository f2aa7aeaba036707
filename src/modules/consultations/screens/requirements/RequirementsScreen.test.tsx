import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';

import { settings } from '@/core/config';

import { ScreenNames } from '../../routeNames';

it.each([
  ['https://clinic.example/forms', 'https://clinic.example/forms'],
  ['http://clinic.example/forms', settings.publicSiteURL],
  [undefined, settings.publicSiteURL],
])(
  'opens the web page for documents if its URL is secure, otherwise the public site: %s',
  async (requirementsUrl, url) => {
    await signIn();
    const documents = ['Consent', 'History'].map((name) => ({ doctype: 'form', name, submitted: name === 'Consent' }));
    const _requirementsInfo = { length: 2, submitted: 1 };
    openRoute(ScreenNames.Requirements, { requirements: { url: requirementsUrl, documents }, _requirementsInfo });
    expect(screen.getByText('1/2 requirements completed')).toBeVisible();
    await press('History Not submitted');
    await waitForRoute('Flow__Viewers/Webview', { url, title: 'Requirements' });
  },
);
