import { useState } from 'react';

import { instantNow } from '@/core/clock';
import { appVersions } from '@/core/config';
import { GetAccessToken } from '@/core/requests/account';
import { tellError } from '@/core/snackbar/tell';
import type { TokenObject } from '@/core/tokenObject';
import { uuid } from '@/core/uuid';
import type { FilePayload } from '@/modules/files/cloud/types';
import { UploadFile } from '@/modules/files/cloud/UploadFile';
import { channelIDCreator } from '@/modules/messaging/channels';
import { inOrder } from '@/modules/messaging/inOrder';
import { showAsSending, showAsUnsent } from '@/modules/messaging/unsent';
import { useSocket } from '@/modules/realtime/SocketContext';

import { patientID } from '../../constants';

/** Milliseconds from showing a message to sending it. */
const sendDelay = 600;

const testNotice =
  'You are seeing this because you are currently in test mode. Normally, if the attachment process was successful you would be redirected here with the preview of the file.';

/** A test call has no record. */
type Chat = { record?: TokenObject; token: string; channelid: string; username?: string };

export function useSending({ record, token, channelid, username }: Chat) {
  const { socket } = useSocket();
  const [unsent, setUnsent] = useState<{ text: string }>();
  const from = { sender: 'patient', channelid, token };
  const channel = channelIDCreator.session(token, channelid);

  const show = <Fields extends object>(fields: Fields) => {
    const id = uuid();
    const item = {
      date: instantNow().toISOString(),
      ...fields,
      ...from,
      from: 0,
      id,
      _id: id,
      clientRefId: id,
      refId: id,
    };
    showAsSending(item, channel);
    return item;
  };
  const emit = (fields: object) => {
    const own = { appVersion: appVersions.internalVersion, userid: patientID, username };
    const account = GetAccessToken();
    const send = () => {
      if (account && GetAccessToken() === account) socket?.emit('sessionmessage', { ...fields, ...from, ...own });
    };
    // The client would store it up and send it ahead of the joins, when the back end can't place it.
    if (socket?.connected) send();
    else socket?.once('connect', send);
  };

  /** Gives the way to send it. */
  const showText = (msg: string) => {
    const { refId } = show({ msgtype: 'text', msg, sent: false });
    return () => emit({ msgtype: 'text', refId, msg });
  };

  /** The words follow their file, or go back into the field. */
  const sendFile = (file: FilePayload, text?: string) => {
    const mimetype = file.mimetype || file.type;
    const item = show({ ...file, mimetype, msgtype: 'file', uploadid: file.uri, msg: file.uri, _uploading: true });
    void inOrder(channel, sendDelay, async () => {
      try {
        const { uploadid } = await UploadFile.session(item, record, { channelid });
        emit({ msgtype: 'file', refId: item.refId, msg: uploadid, uploadid, mimetype });
        if (text && GetAccessToken()) showText(text)();
      } catch {
        showAsUnsent(item, channel);
        tellError('Failed to send attachment');
        if (text) setUnsent({ text });
      }
    });
  };

  const onSend = (text?: string, file?: FilePayload) => {
    if (!record) show({ msgtype: 'text', msg: file ? testNotice : text });
    else if (file) sendFile(file, text);
    else if (text) void inOrder(channel, sendDelay, showText(text));
  };
  return { onSend, unsent };
}
