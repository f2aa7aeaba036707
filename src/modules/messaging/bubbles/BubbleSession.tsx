import { useContext } from 'react';

import { session } from '@/modules/calls/schemas';
import { SessionCard } from '@/modules/consultations/sessions/SessionCard';

import { TokenContext } from '../kit/contexts';
import { UnknownBubble } from '../kit/MessageRow';
import type { BubbleProps } from '../kit/types';

/** An online consultation: its card stands alone, without a frame. */
export function BubbleSession(props: BubbleProps) {
  const { token } = useContext(TokenContext);
  const record = session(props.currentMessage);
  if (!record) return <UnknownBubble {...props} />;
  return <SessionCard {...record} selectedToken={props.currentMessage.token || token} />;
}
