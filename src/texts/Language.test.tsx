import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { Language, type TextID } from './Language';
import { LangText, PreferredLocaleContext } from './PreferredLocale';

describe('the words of a rich text alone', () => {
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
  ])('%s with %j', (id, args, words) => {
    expect(Language.get(`${id}__stringOnly`, args)).toMatch(words);
  });

  it('keeps a styled value of the caller', () => {
    const until = <Text testID="until">until May 2</Text>;
    render(<Text>{Language.get('txt337__stringOnly', { strings: ['Makati', until] })}</Text>);
    expect(screen.getByTestId('until').parentElement).toHaveTextContent(/Devudor Makati. This is VALID until May 2.$/);
  });
});

it.each(['txt1400', 'txt815__stringOnly', '137', 'constructor'])('%s shows nothing', (id) => {
  expect(Language.get(id as TextID)).toBeUndefined();
});

it('makes a text that is the same for everybody only once', () => {
  expect(Language.get('txt093')).toBe(Language.get('txt093'));
  expect(Language.get('txt116')).not.toBe(Language.get('txt116'));
});

it('draws emphasised words at the size of those around them', () => {
  render(Language.get('txt341', { strings: ['0917 555 0100'] }));
  expect(screen.getByText('0917 555 0100')).toHaveStyle({ fontSize: '14px' });
});

it('calls the function of a link with what the link gives', () => {
  const open = jest.fn();
  render(Language.get('txt1443', { functions: { $1: open } }));
  fireEvent.click(screen.getByRole('link', { name: 'Terms of Use' }));
  fireEvent.click(screen.getByText('Privacy Policy'));
  expect(open.mock.calls).toEqual([[expect.stringMatching(/^http.*\/terms-of-use\/$/)]]);
});

describe('a text in the preferred language', () => {
  const question = 'HMODirect_Selection_1';
  const english = 'What area of medical care are you seeking today?';
  const cebuano = 'Unsang medical care ang imong gipangita karon?';

  it.each([
    ['no choice', undefined, question, english],
    ['Cebuano', 'ceb', question, cebuano],
    ['Cebuano, where it has no such text', 'ceb', 'txt002', 'Home'],
    ['Tagalog, which has no texts', 'tl', question, english],
    ['an unknown id', 'ceb', 'nothing', ''],
  ] as const)('%s', (_, locale, textID, shown) => {
    const { container } = render(
      <PreferredLocaleContext locale={locale}>
        <LangText textID={textID as TextID} />
      </PreferredLocaleContext>,
    );
    expect(container).toHaveTextContent(shown, { normalizeWhitespace: false });
    if (!shown) expect(container).toBeEmptyDOMElement();
  });

  it('is English again inside a part without a choice', () => {
    render(
      <PreferredLocaleContext locale="ceb">
        <PreferredLocaleContext>
          <LangText textID={question} />
        </PreferredLocaleContext>
      </PreferredLocaleContext>,
    );
    expect(screen.getByText(english)).toBeInTheDocument();
  });
});
