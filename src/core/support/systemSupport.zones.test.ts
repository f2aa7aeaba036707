import { getSystemLabel, type PhoneSystem, shouldBlockAppDueToDeadline, shouldShowWarning } from './systemSupport';

const android = (version: number): PhoneSystem => ({ name: 'android', version });
const ios = (version: number): PhoneSystem => ({ name: 'ios', version });

it.each([
  [android(20), 'Android (20)', true, '2022-11-13'],
  [android(22), 'Android 5.1 - Lollipop (22)', true, '2023-07-02'],
  [android(25), 'Android 7.1 - Nougat (25)', true, '2025-09-29'],
  [android(26), 'Android 8.0 - Oreo (26)', false, undefined],
  [ios(12.3), 'iOS 12.3', true, '2022-11-13'],
  [ios(15), 'iOS 15', true, '2025-09-29'],
  [ios(15.1), 'iOS 15.1', false, undefined],
])('shows the label, the warning and the block for %j', (phone, label, isUnsupported, blockDate) => {
  expect(getSystemLabel(phone)).toBe(label);
  expect(shouldShowWarning(phone)).toBe(isUnsupported);
  expect(shouldBlockAppDueToDeadline('2040-01-01T00:00:00Z', phone)).toBe(Boolean(blockDate));
  if (!blockDate) return;

  // The date begins at midnight on the phone. The block starts at the last midnight UTC before that.
  const blockStart = new Date(`${blockDate}T00:00:00`).toISOString().slice(0, 10);
  const momentBefore = new Date(Date.parse(blockStart) - 1).toISOString();
  expect(shouldBlockAppDueToDeadline(blockStart, phone)).toBe(true);
  expect(shouldBlockAppDueToDeadline(momentBefore, phone)).toBe(false);
});
