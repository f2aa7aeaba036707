import { closeBrowserTab, openBrowserTab } from './browserTab';

const createTab = () => ({ closed: false, opener: window, location: { href: '' } });
type Tab = ReturnType<typeof createTab>;

beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

it.each([
  ['the user closes the tab', (tab: Tab) => Object.assign(tab, { closed: true })],
  ['the app calls closeBrowserTab', () => closeBrowserTab()],
])('resolves when %s', async (_, closeTab) => {
  const tab = createTab();
  jest.spyOn(window, 'open').mockReturnValue(tab as unknown as Window);
  const handleClosed = jest.fn();
  void openBrowserTab('https://example.org/').then(handleClosed);

  expect(tab).toMatchObject({ opener: null, location: { href: 'https://example.org/' } });
  await jest.advanceTimersByTimeAsync(60_000);
  expect(handleClosed).not.toHaveBeenCalled();
  closeTab(tab);
  await jest.advanceTimersByTimeAsync(1000);
  expect(handleClosed).toHaveBeenCalled();
});

it('opens only web pages', async () => {
  const openWindow = jest.spyOn(window, 'open');
  await expect(openBrowserTab('javascript:alert(1)//https://example.org/')).rejects.toThrow();
  expect(openWindow).not.toHaveBeenCalled();
});

it('rejects if the browser blocks the tab', async () => {
  jest.spyOn(window, 'open').mockReturnValue(null);
  await expect(openBrowserTab('https://example.org/')).rejects.toThrow();
});
