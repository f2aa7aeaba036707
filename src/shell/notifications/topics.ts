import { getToken } from '@/core/deviceToken';
import { logCrash } from '@/core/logging/logging';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { systemName, systemVersion } from '@/platform/device/device';
import { getPushPermission, subscribeToTopic, unsubscribeFromTopic } from '@/platform/notifications/push';

/**
 * Subscribes the phone to the push topics for its system and app version, and removes old subscriptions. Returns false
 * if the phone can't receive push messages.
 */
export async function subscribeToTopics(): Promise<boolean> {
  try {
    const permissionStatus = await getPushPermission();
    const areNotificationsAllowed = permissionStatus > 0;
    if (!areNotificationsAllowed) return false;
    const pushToken = await getToken();
    if (!pushToken) return false;

    const { topics: previousTopics, appVersion } = store.getState().System;
    const newTopics = createTopics(appVersion);
    await updateTopics({ topics: previousTopics, updateTopic: unsubscribeFromTopic, crashTag: 'TOPIC_UNSUBSCRIBE' });
    await updateTopics({ topics: newTopics, updateTopic: subscribeToTopic, crashTag: 'TOPIC_SUBSCRIBE' });
    store.dispatch(System.updateTopics(newTopics));
    return true;
  } catch {
    return false;
  }
}

function createTopics(appVersion: number): string[] {
  const systemTopic = `v2_${systemName}`;
  const majorSystemVersion = Number.parseInt(systemVersion, 10);
  const versionTopics = [`app_${appVersion}`, `os_${systemVersion}`, `majoros_${majorSystemVersion}`];
  return ['v2_main', systemTopic, ...versionTopics.flatMap((topic) => [topic, `${systemTopic}_${topic}`])];
}

type TopicUpdate = { topics: string[]; updateTopic: (topic: string) => Promise<void>; crashTag: string };

/** Continues after a failure, and reports all failures together. */
async function updateTopics({ topics, updateTopic, crashTag }: TopicUpdate): Promise<void> {
  const failures: { topicName: string; message: string }[] = [];
  for (const topicName of topics) {
    await updateTopic(topicName).catch(({ message }) => failures.push({ topicName, message }));
  }
  if (failures.length) logCrash(crashTag)(undefined, failures);
}
