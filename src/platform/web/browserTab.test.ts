import { closeBrowserTab, openBrowserTab } from './browserTab';

const newTab = () => ({ closed: false, opener: window, location: { href: '' } });

beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

it.each([
  ['the user closes the tab', (tab: ReturnType<typeof newTab>) => Object.assign(tab, { closed: true })],
  ['the app closes it', () => closeBrowserTab()],
])('settles when %s', async (_, end) => {
  const tab = newTab();
  jest.spyOn(window, 'open').mockReturnValue(tab as unknown as Window);
  const left = jest.fn();
  void openBrowserTab('https://example.org/').then(left);

  expect(tab).toMatchObject({ opener: null, location: { href: 'https://example.org/' } });
  await jest.advanceTimersByTimeAsync(60_000);
  expect(left).not.toHaveBeenCalled();
  end(tab);
  await jest.advanceTimersByTimeAsync(1000);
  expect(left).toHaveBeenCalled();
});

it('opens nothing but web pages', async () => {
  const open = jest.spyOn(window, 'open');
  await expect(openBrowserTab('javascript:alert(1)//https://example.org/')).rejects.toThrow();
  expect(open).not.toHaveBeenCalled();
});

it('fails when the browser blocks the tab', async () => {
  jest.spyOn(window, 'open').mockReturnValue(null);
  await expect(openBrowserTab('https://example.org/')).rejects.toThrow();
});
