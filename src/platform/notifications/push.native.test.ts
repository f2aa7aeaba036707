/*
 * Checks which payloads the background task hands to handlers: messages that come while the app
 * isn't active, but no presses.
 */
import { defineTask } from 'expo-task-manager';

import { onBackgroundMessage } from './push.native';

// `registerTaskAsync` must return a promise here, because `push.native` chains `catch` to it while
// it loads.
jest.mock('expo-notifications', () => ({ setNotificationHandler() {}, registerTaskAsync: async () => null }));
jest.mock('expo-task-manager', () => ({ defineTask: jest.fn() }));

it('calls the handler for messages in the background, but not in the foreground or for presses', async () => {
  // Importing `push.native` has already called `defineTask`, so its last call holds the task.
  const [, task] = jest.mocked(defineTask).mock.lastCall ?? [];
  const runTask = (data: object) => task?.({ data, error: null, executionInfo: { eventId: '1', taskName: '' } });
  const message = { notification: null, data: { type: 'note', dataString: null } };
  const handleMessage = jest.fn();
  onBackgroundMessage(handleMessage);

  await runTask(message);
  expect(handleMessage).not.toHaveBeenCalled();

  jest.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  await runTask(message);
  await runTask({ actionIdentifier: 'a press', notification: {} });
  expect(handleMessage.mock.calls).toEqual([[{ notification: undefined, data: { type: 'note' } }]]);
});
