import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { Language, type TextID } from './Language';
import { LangText, PreferredLocaleContext } from './PreferredLocale';

describe('a rich text with the suffix __stringOnly', () => {
  it.each<[TextID, object | undefined, RegExp]>([
    [
      'txt819',
      { strings: ['May 2', '8 and 9 AM'], numbers: ['500.00'] },
      /on May 2 between 8 and 9 AM, please pay ₱500.00 /,
    ],
    ['txt942', { strings: [0] }, /^See all 0 questions$/],
    ['txt116', undefined, /^Order No. $/],
    ['txt173', undefined, /confirmed. Our/],
    ['txt406', undefined, /^Choose from 0 available clinic$/],
    ['txt406', { numbers: [2] }, /^Choose from 2 available clinics$/],
    ['txt406', { numbers: [1], isProvider: true }, /^1 clinic available$/],
    ['txt406', { numbers: [3], isProvider: true }, /^3 clinics available$/],
  ])('is a plain string: %s with %j', (id, args, expectedText) => {
    expect(Language.get(`${id}__stringOnly`, args)).toMatch(expectedText);
  });

  it('keeps React elements that the caller passes', () => {
    const expiry = <Text testID="expiry">until May 2</Text>;
    render(<Text>{Language.get('txt337__stringOnly', { strings: ['Makati', expiry] })}</Text>);
    expect(screen.getByTestId('expiry').parentElement).toHaveTextContent(/Devudor Makati. This is VALID until May 2.$/);
  });
});

it.each(['txt1400', 'txt815__stringOnly', '137', 'constructor'])('returns undefined for the invalid id %s', (id) => {
  expect(Language.get(id as TextID)).toBeUndefined();
});

it('renders a text only once if it contains no values of the caller', () => {
  expect(Language.get('txt093')).toBe(Language.get('txt093'));
  expect(Language.get('txt116')).not.toBe(Language.get('txt116'));
});

it('renders bold words in the font size of the text around them', () => {
  render(Language.get('txt341', { strings: ['0917 555 0100'] }));
  expect(screen.getByText('0917 555 0100')).toHaveStyle({ fontSize: '14px' });
});

it('calls the function of a link with the value of the link', () => {
  const openURL = jest.fn();
  render(Language.get('txt1443', { functions: { $1: openURL } }));
  fireEvent.click(screen.getByRole('link', { name: 'Terms of Use' }));
  fireEvent.click(screen.getByText('Privacy Policy'));
  expect(openURL.mock.calls).toEqual([[expect.stringMatching(/^http.*\/terms-of-use\/$/)]]);
});

describe('LangText', () => {
  const questionID = 'HMODirect_Selection_1';
  const englishText = 'What area of medical care are you seeking today?';
  const cebuanoText = 'Unsang medical care ang imong gipangita karon?';

  it.each([
    ['English without a locale', undefined, questionID, englishText],
    ['Cebuano for the locale "ceb"', 'ceb', questionID, cebuanoText],
    ['English if there is no Cebuano text', 'ceb', 'txt002', 'Home'],
    ['English for Tagalog, which has no texts yet', 'tl', questionID, englishText],
    ['nothing for an unknown id', 'ceb', 'nothing', ''],
  ] as const)('shows %s', (_, locale, textID, expectedText) => {
    const { container } = render(
      <PreferredLocaleContext locale={locale}>
        <LangText textID={textID as TextID} />
      </PreferredLocaleContext>,
    );
    expect(container).toHaveTextContent(expectedText, { normalizeWhitespace: false });
    if (!expectedText) expect(container).toBeEmptyDOMElement();
  });

  it('shows English inside a nested context without a locale', () => {
    render(
      <PreferredLocaleContext locale="ceb">
        <PreferredLocaleContext>
          <LangText textID={questionID} />
        </PreferredLocaleContext>
      </PreferredLocaleContext>,
    );
    expect(screen.getByText(englishText)).toBeInTheDocument();
  });
});
