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

const inMessage = objectOf({ uploadid: id, name: optional(text), cloudFileType: optional(text) });

const attached = listOf((given) => {
  const [file, own] = [fileResponseSchema(given), inMessage(given)];
  return file && own?.uploadid ? { ...own, ...file } : undefined;
});

const filesOf = (message: ChatItem) => {
  const { attachments } = message;
  return attached(Array.isArray(attachments) && attachments.length ? attachments : [message]) ?? [];
};

/** A message with files: documents as cards, pictures as previews. */
export function BubbleFile(props: BubbleProps) {
  const { currentMessage: message, avatarID, avatarProfile: sender, position } = props;
  const tokenDetails = useContext(TokenContext);
  const ofChat = useContext(CloudFileTypeContext);
  const isOwn = avatarID === useContext(UserContext)?.id && position === 'right';

  const files = filesOf(message).map((file) => {
    const kind = getMessageType(message) === 'attachment' ? 'attachment' : ofChat || file.cloudFileType;
    const cloudFileType = kind || (file.channelid ? 'session' : undefined);
    return { ...file, cloudFileType, sender, token: file.token || tokenDetails.token, tokenDetails };
  });
  const pictures = files.filter((file) => isImage(getFileExtension(file)));
  const documents = files.filter((file) => !pictures.includes(file));

  const words = getMessageText(message);
  const caption = words === message.uploadid ? '' : words;
  return (
    <DefaultBubble {...props} text={caption || (isOwn ? '' : 'Sent an attachment')}>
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
