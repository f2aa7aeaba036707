import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import { id, listOf, objectOf, optional, text } from '@/core/schemas/schema';
import { isImage } from '@/modules/files/extensions';
import { fileResponseSchema } from '@/modules/files/schemas';

import { type ChatItem, getMessageType } from '../chatItem';
import { CloudFileTypeContext, TokenContext, UserContext } from '../kit/contexts';
import { DefaultBubble } from '../kit/DefaultBubble';
import type { BubbleProps } from '../kit/types';
import { FileThumbnail } from './files/FileThumbnail';
import { MediaThumbnail } from './files/MediaThumbnail';
import { getFileExtension } from './files/useFileCache';
import { getMessageText } from './parts';

const attachmentFieldsSchema = objectOf({ uploadid: id, name: optional(text), cloudFileType: optional(text) });

const attachmentsSchema = listOf((attachment) => {
  const file = fileResponseSchema(attachment);
  const attachmentFields = attachmentFieldsSchema(attachment);
  return file && attachmentFields?.uploadid ? { ...attachmentFields, ...file } : undefined;
});

/** Returns the attachments of a message. A message without a list of attachments can be a file itself. */
function getFiles(message: ChatItem) {
  const { attachments } = message;
  const hasAttachments = Array.isArray(attachments) && attachments.length > 0;
  return attachmentsSchema(hasAttachments ? attachments : [message]) ?? [];
}

/** A message with files. Pictures have a preview, and other files have a card. */
export function BubbleFile(props: BubbleProps) {
  const { currentMessage: message, avatarID, avatarProfile: sender, position } = props;
  const tokenDetails = useContext(TokenContext);
  const chatFileType = useContext(CloudFileTypeContext);
  const patientProfile = useContext(UserContext);
  const isPatientsFile = avatarID === patientProfile?.id && position === 'right';
  const isAttachment = getMessageType(message) === 'attachment';

  const files = getFiles(message).map((file) => {
    const knownFileType = isAttachment ? 'attachment' : chatFileType || file.cloudFileType;
    // A file with a `channelid` was shared in an online consultation.
    const cloudFileType = knownFileType || (file.channelid ? 'session' : undefined);
    return { ...file, cloudFileType, sender, token: file.token || tokenDetails.token, tokenDetails };
  });
  const pictures = files.filter((file) => isImage(getFileExtension(file)));
  const documents = files.filter((file) => !pictures.includes(file));

  const messageText = getMessageText(message);
  // Some messages have the `uploadid` of their file as their text.
  const caption = messageText === message.uploadid ? '' : messageText;
  const defaultCaption = isPatientsFile ? '' : 'Sent an attachment';
  return (
    <DefaultBubble {...props} text={caption || defaultCaption}>
      {documents.map((file) => (
        <FileThumbnail key={file.uploadid} {...file} />
      ))}
      {pictures.length > 0 && (
        <View style={[styles.pictures, position === 'right' && styles.right]}>
          {pictures.map((file) => (
            <MediaThumbnail key={file.uploadid} {...file} />
          ))}
        </View>
      )}
    </DefaultBubble>
  );
}

const styles = StyleSheet.create({
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: 5 },
  right: { justifyContent: 'flex-end' },
});
