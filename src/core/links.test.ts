/*
 * Checks how a text from the app becomes a URL, which schemes may be opened, and what LinkingOpen
 * does with the result. The first tables call pure functions; the LinkingOpen tests run the whole
 * path down to a mocked `window.open` and read the resulting events and crash reports back from
 * the sandbox's `/insight`. LinkingOpen returns before its work is done, so these tests poll with
 * `waitFor`. They share the mock and the stored reports, which are emptied before each test.
 */
import { sandbox } from '@test/sandbox';
import { waitFor } from '@testing-library/react';

import { LinkingOpen } from './links';
import { hasAllowedScheme, parseURL, type URLConfig } from './urls';

// Without a config, the type follows from the text alone. A Facebook link turns into an app URL
// only if it contains a numeric page id, and an Instagram link with a query stays a web link.
it.each([
  ['  ', ''],
  ['0917 123 4567', 'tel:0917 123 4567'],
  ['tel:09171234567', 'tel:09171234567'],
  ['http://localhost:4000/files/09171234567', 'http://localhost:4000/files/09171234567'],
  ['www.clinic.ph/cebu', 'https://www.clinic.ph/cebu'],
  ['ana@clinic.ph', 'mailto:ana@clinic.ph?'],
  ['https://mobile.twitter.com/clinic', 'twitter://mobile.twitter.com/clinic'],
  ['https://clinic.ph/news/twitter', 'https://clinic.ph/news/twitter'],
  ['https://www.facebook.com/clinic/12345/', 'fb://page/12345'],
  ['facebook.com/profile.php?id=67', 'fb://page/67'],
  ['https://www.facebook.com/clinic', 'https://www.facebook.com/clinic'],
  ['https://instagram.com/@dr.ana/', 'instagram://user?username=dr.ana'],
  ['https://instagram.com/p/photo1', 'https://instagram.com/p/photo1'],
  ['https://instagram.com/ana?hl=en', 'https://instagram.com/ana?hl=en'],
  ['https://m.youtube.com/watch?v=1', 'vnd.youtube://watch?v=1'],
  ['Room 12', 'Room 12'],
])('converts "%s" to "%s"', (url, expectedURL) => {
  expect(parseURL(url)).toBe(expectedURL);
});

// The given type wins over the guess: "0917" becomes an email address here. The empty `body`
// leaves no parameter behind.
it.each<[URLConfig, string]>([
  [{ type: 'email', extraData: { subject: 'My visit', body: '' } }, 'mailto:0917?subject=My%20visit'],
  [{ type: 'sms', body: 'On my way' }, 'sms:0917?body=On%2520my%2520way'],
  [{ type: 'default' }, '0917'],
])('uses the type and the fields from the caller: %j', (config, expectedURL) => {
  expect(parseURL('0917', config)).toBe(expectedURL);
});

// Upper case doesn't matter, but a scheme is required, so "clinic.ph" passes only after a
// conversion to a web URL.
it.each([
  ['https://clinic.ph', true],
  ['HTTP://clinic.ph', true],
  ['fb-messenger://share/?link=x', true],
  ['javascript:alert(1)', false],
  [' javascript:alert(1)', false],
  ['data:text/html,x', false],
  ['file:///data/x.pdf', false],
  ['clinic.ph', false],
])('checks whether "%s" is allowed: %s', (url, isAllowed) => {
  expect(hasAllowedScheme(url)).toBe(isAllowed);
});

describe('LinkingOpen', () => {
  const openWindow = jest.spyOn(window, 'open').mockReturnValue(null);
  const getReports = () => sandbox.get<{ kind: string }[]>('/insight');
  // `supportedFunc` must stay undefined, because openURL would otherwise return before it opens
  // anything.
  const createCallbacks = () => ({
    supportedFunc: undefined,
    unsupportedFunc: jest.fn(),
    genericErrorFunc: jest.fn(),
  });

  beforeEach(async () => {
    // `mockClear` forgets the calls but keeps the return value of null.
    openWindow.mockClear();
    await sandbox.delete('/insight');
  });

  it('opens a page, and logs its URL without the query', async () => {
    // Without a `tagName`, the event's name is just the `tagMessage`, with no "__" in front.
    LinkingOpen({ url: 'https://clinic.ph/pay?key=secret', tagMessage: 'PDFViewer' });
    await waitFor(async () =>
      expect(await getReports()).toMatchObject([
        { name: 'LinkingOpen', parameters: { url: 'https://clinic.ph/pay', name: 'PDFViewer' } },
      ]),
    );
    // The event is logged after opening, so the call exists by now. The window still gets the full
    // query.
    expect(openWindow.mock.calls[0]?.[0]).toBe('https://clinic.ph/pay?key=secret');
  });

  it.each(['https://www.facebook.com/clinic/12345', 'www.facebook.com/clinic/12345', 'facebook.com/clinic'])(
    'opens the web page if the social network’s app isn’t installed: %s',
    async (url) => {
      const expectedURL = url.replace(/^(?!https)/, 'https://');
      LinkingOpen({ url });
      await waitFor(async () => expect(await getReports()).toMatchObject([{ parameters: { url: expectedURL } }]));
      expect(openWindow.mock.calls[0]?.[0]).toBe(expectedURL);
    },
  );

  it('calls unsupportedFunc for a forbidden URL, and sends a crash report unless that is turned off', async () => {
    const callbacks = createCallbacks();
    LinkingOpen({ url: 'javascript:alert(1)', suppressError: true, ...callbacks });
    // An empty report list means something only once openURL has got as far as this callback.
    await waitFor(() => expect(callbacks.unsupportedFunc).toHaveBeenCalled());
    expect(await getReports()).toEqual([]);

    const reportedCallbacks = createCallbacks();
    LinkingOpen({ url: 'file:///data/x', tagMessage: 'FileViewer', ...reportedCallbacks });
    await waitFor(() => expect(reportedCallbacks.unsupportedFunc).toHaveBeenCalled());
    // The callback doesn't wait for the report to arrive, hence the second wait. The name is the
    // default tag, because only `tagMessage` is given, which goes into the message.
    await waitFor(async () => expect(await getReports()).toMatchObject([{ kind: 'crash', name: 'UTIL__LINKING' }]));
    expect(openWindow).not.toHaveBeenCalled();
  });

  it('calls genericErrorFunc if opening fails', async () => {
    const callbacks = createCallbacks();
    // Applies to one call only, because `mockClear` would not remove a lasting implementation
    // before the next test.
    openWindow.mockImplementationOnce(() => {
      throw new Error('blocked');
    });
    LinkingOpen({ url: 'https://clinic.ph', ...callbacks });
    await waitFor(() => expect(callbacks.genericErrorFunc).toHaveBeenCalled());
    expect(callbacks.unsupportedFunc).not.toHaveBeenCalled();
  });

  it('calls supportedFunc instead of opening the URL', async () => {
    const supportedFunc = jest.fn();
    LinkingOpen({ url: 'https://clinic.ph', supportedFunc });
    await waitFor(() => expect(supportedFunc).toHaveBeenCalled());
    expect(openWindow).not.toHaveBeenCalled();
  });
});
