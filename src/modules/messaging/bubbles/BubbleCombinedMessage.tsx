import { settings } from '@/core/config';
import { genericCopy } from '@/core/genericCopy';

import { DefaultBubble } from '../kit/DefaultBubble';
import { UnknownBubble } from '../kit/MessageRow';
import type { BubbleProps } from '../kit/types';
import { BubbleFile } from './BubbleFile';
import { BubbleButton, getMessageText } from './parts';

/** A text, with or without files. */
export function BubbleCombinedMessage(props: BubbleProps) {
  const { attachments, uploadid, msg } = props.currentMessage;
  if (uploadid || (Array.isArray(attachments) && attachments.length)) return <BubbleFile {...props} />;
  const text = getMessageText(props.currentMessage);
  if (!text && typeof msg === 'object') return <UnknownBubble {...props} />;
  return (
    <DefaultBubble {...props} text={text}>
      <CallsTextParser text={text} />
    </DefaultBubble>
  );
}

/** A message with a link to a video call can be copied at one press. */
function CallsTextParser({ text }: { text: string }) {
  const hasLink = settings.callHost && text.split(`${settings.callHost}/`).some((rest, at) => at && /^\S/.test(rest));
  return hasLink ? <BubbleButton title="Copy" onPress={() => genericCopy(text)} /> : null;
}
