import { control } from '@test/control';
import { waitFor } from '@testing-library/react';

import { LinkingOpen } from './links';
import { isAllowedURL, parseURL, type URLConfig } from './urls';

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
])('turns "%s" into "%s"', (written, address) => {
  expect(parseURL(written)).toBe(address);
});

it.each<[URLConfig, string]>([
  [{ type: 'email', extraData: { subject: 'My visit', body: '' } }, 'mailto:0917?subject=My%20visit'],
  [{ type: 'sms', body: 'On my way' }, 'sms:0917?body=On%2520my%2520way'],
  [{ type: 'default' }, '0917'],
])('follows the caller: %j', (config, address) => {
  expect(parseURL('0917', config)).toBe(address);
});

it.each([
  ['https://clinic.ph', true],
  ['HTTP://clinic.ph', true],
  ['fb-messenger://share/?link=x', true],
  ['javascript:alert(1)', false],
  [' javascript:alert(1)', false],
  ['data:text/html,x', false],
  ['file:///data/x.pdf', false],
  ['clinic.ph', false],
])('allows "%s": %s', (address, allowed) => {
  expect(isAllowedURL(address)).toBe(allowed);
});

describe('opening', () => {
  const open = jest.spyOn(window, 'open').mockReturnValue(null);
  const reports = () => control.get<{ kind: string }[]>('/insight');
  const calls = () => ({ supportedFunc: undefined, unsupportedFunc: jest.fn(), genericErrorFunc: jest.fn() });

  beforeEach(async () => {
    open.mockClear();
    await control.delete('/insight');
  });

  it('opens a page and reports its address without the query', async () => {
    LinkingOpen({ url: 'https://clinic.ph/pay?key=secret', tagMessage: 'PDFViewer' });
    await waitFor(async () =>
      expect(await reports()).toMatchObject([
        { name: 'LinkingOpen', parameters: { url: 'https://clinic.ph/pay', name: 'PDFViewer' } },
      ]),
    );
    expect(open.mock.calls[0]?.[0]).toBe('https://clinic.ph/pay?key=secret');
  });

  it.each(['https://www.facebook.com/clinic/12345', 'www.facebook.com/clinic/12345', 'facebook.com/clinic'])(
    "opens the web page of a network whose app isn't there: %s",
    async (url) => {
      const page = url.replace(/^(?!https)/, 'https://');
      LinkingOpen({ url });
      await waitFor(async () => expect(await reports()).toMatchObject([{ parameters: { url: page } }]));
      expect(open.mock.calls[0]?.[0]).toBe(page);
    },
  );

  it('hands what it may not open to the caller, with a report unless that is unwanted', async () => {
    const quiet = calls();
    LinkingOpen({ url: 'javascript:alert(1)', suppressError: true, ...quiet });
    await waitFor(() => expect(quiet.unsupportedFunc).toHaveBeenCalled());
    expect(await reports()).toEqual([]);

    const loud = calls();
    LinkingOpen({ url: 'file:///data/x', tagMessage: 'FileViewer', ...loud });
    await waitFor(() => expect(loud.unsupportedFunc).toHaveBeenCalled());
    await waitFor(async () => expect(await reports()).toMatchObject([{ kind: 'crash', name: 'UTIL__LINKING' }]));
    expect(open).not.toHaveBeenCalled();
  });

  it('tells the caller when opening fails', async () => {
    const failing = calls();
    open.mockImplementationOnce(() => {
      throw new Error('blocked');
    });
    LinkingOpen({ url: 'https://clinic.ph', ...failing });
    await waitFor(() => expect(failing.genericErrorFunc).toHaveBeenCalled());
    expect(failing.unsupportedFunc).not.toHaveBeenCalled();
  });

  it('only tells that it could, when the caller wants to open by itself', async () => {
    const supportedFunc = jest.fn();
    LinkingOpen({ url: 'https://clinic.ph', supportedFunc });
    await waitFor(() => expect(supportedFunc).toHaveBeenCalled());
    expect(open).not.toHaveBeenCalled();
  });
});
