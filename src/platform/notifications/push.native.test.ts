import { defineTask } from 'expo-task-manager';

import { onBackgroundMessage } from './push.native';

jest.mock('expo-notifications', () => ({ setNotificationHandler() {}, registerTaskAsync: async () => null }));
jest.mock('expo-task-manager', () => ({ defineTask: jest.fn() }));

it('hands on what arrives while the app is out of sight, and nothing else', async () => {
  const [, task] = jest.mocked(defineTask).mock.lastCall ?? [];
  const run = (data: object) => task?.({ data, error: null, executionInfo: { eventId: '1', taskName: '' } });
  const message = { notification: null, data: { type: 'note', dataString: null } };
  const handle = jest.fn();
  onBackgroundMessage(handle);

  await run(message);
  expect(handle).not.toHaveBeenCalled();

  jest.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  await run(message);
  await run({ actionIdentifier: 'a press', notification: {} });
  expect(handle.mock.calls).toEqual([[{ notification: undefined, data: { type: 'note' } }]]);
});
