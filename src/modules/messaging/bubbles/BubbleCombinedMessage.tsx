import { settings } from '@/core/config';
import { genericCopy } from '@/core/genericCopy';

import { DefaultBubble } from '../kit/DefaultBubble';
import { UnknownBubble } from '../kit/MessageRow';
import type { BubbleProps } from '../kit/types';
import { BubbleFile } from './BubbleFile';
import { BubbleButton, getMessageText } from './parts';

/** A message with a text, files or both. */
export function BubbleCombinedMessage(props: BubbleProps) {
  const { attachments, uploadid, msg } = props.currentMessage;
  const hasFiles = uploadid || (Array.isArray(attachments) && attachments.length);
  if (hasFiles) return <BubbleFile {...props} />;
  const text = getMessageText(props.currentMessage);
  const hasUnknownContent = !text && typeof msg === 'object';
  if (hasUnknownContent) return <UnknownBubble {...props} />;
  return (
    <DefaultBubble {...props} text={text}>
      {hasCallLink(text) && <BubbleButton title="Copy" onPress={() => genericCopy(text)} />}
    </DefaultBubble>
  );
}

/** Whether the text contains a link to a video call. The URL of the call host alone doesn't count. */
function hasCallLink(text: string): boolean {
  if (!settings.callHost) return false;
  const [, ...textsAfterHost] = text.split(`${settings.callHost}/`);
  return textsAfterHost.some((textAfterHost) => /^\S/.test(textAfterHost));
}
