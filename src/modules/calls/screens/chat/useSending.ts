import { appVersions } from '@/core/config';
import { GetAccessToken } from '@/core/requests/account';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { wait } from '@/core/waits';
import type { FilePayload } from '@/modules/files/cloud/types';
import { UploadFile } from '@/modules/files/cloud/UploadFile';
import { channelIDCreator } from '@/modules/messaging/channels';
import type { ChatItem } from '@/modules/messaging/chatItem';
import { OnlyTextFailed, useMessageSending } from '@/modules/messaging/kit/useMessageSending';
import { createMessage, showAndSend } from '@/modules/messaging/sendMessage';
import { hasServerCopy, updateOrAddMessage } from '@/modules/messaging/updateOrAddMessage';
import { useSocket } from '@/modules/realtime/SocketContext';

import { patientID } from '../../constants';

/** In milliseconds, from sending a message until it should have come back. */
const longestWay = 20_000;

const testNotice =
  'You are seeing this because you are currently in test mode. Normally, if the attachment process was successful you would be redirected here with the preview of the file.';

/** A test call has no record. */
type Chat = { record?: TokenObject; token: string; channelid: string; username?: string };

export function useSending({ record, token, channelid, username }: Chat) {
  const { socket } = useSocket();
  const channel = channelIDCreator.session(token, channelid);
  const from = { sender: 'patient', channelid, token };
  const written = (msgtype: 'text' | 'file', text?: string, file?: FilePayload): ChatItem => {
    const message = createMessage(text, file);
    return { ...message, ...from, msgtype, refId: message.clientRefId };
  };

  /** The live connection brings it back to everybody in the call, the patient too. */
  async function say(message: ChatItem, content: object, account?: string): Promise<void> {
    const { msgtype, refId } = message;
    const own = { appVersion: appVersions.internalVersion, userid: patientID, username };
    // The client would store it up and send it ahead of the joins, when the back end can't place it.
    if (!socket?.connected) await new Promise<void>((resolve) => socket?.once('connect', () => resolve()));
    if (!account || GetAccessToken() !== account) return Promise.reject();
    socket?.emit('sessionmessage', { msgtype, refId, ...content, ...from, ...own });
    await untilArrived(message, channel);
  }

  async function share(photo: ChatItem, account?: string): Promise<void> {
    const { uploadid } = await UploadFile.session(photo, record, { channelid }).catch((failure) => {
      showError('Failed to send attachment');
      throw failure;
    });
    await say(photo, { msg: uploadid, uploadid, mimetype: photo.mimetype }, account);
  }

  return useMessageSending(channel, async (text, file) => {
    if (!record) return updateOrAddMessage({ ...written('text', file ? testNotice : text), sent: true }, channel);
    const account = GetAccessToken();
    const photo = file && written('file', undefined, file);
    const words = text ? written('text', text) : undefined;
    await showAndSend({
      chat: { type: 'session', token: record, channel: channelid },
      messages: [photo, words].filter((message) => message !== undefined),
      async send() {
        if (photo) await share(photo, account);
        if (words) await say(words, { msg: text }, account);
      },
    }).catch((failure) => {
      throw photo && hasServerCopy(photo, channel) ? new OnlyTextFailed() : failure;
    });
  });
}

async function untilArrived(message: ChatItem, channel: string): Promise<void> {
  let stop = () => {};
  const arrival = new Promise<void>((resolve) => {
    stop = store.subscribe(() => hasServerCopy(message, channel) && resolve());
  });
  await Promise.race([arrival, wait(longestWay).then(() => Promise.reject())]).finally(stop);
}
