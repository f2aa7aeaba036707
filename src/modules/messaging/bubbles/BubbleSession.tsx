/*
 * Reads an online consultation from the message itself, not from its `msg` body, and shows it as a
 * card, or as an unknown message if parsing gives nothing.
 */
import { useContext } from 'react';

import { session as sessionSchema } from '@/modules/calls/schemas';
import { SessionCard } from '@/modules/consultations/sessions/SessionCard';

import { TokenContext } from '../kit/contexts';
import { UnknownBubble } from '../kit/MessageRow';
import type { BubbleProps } from '../kit/types';

/** The card of an online consultation. */
export function BubbleSession(props: BubbleProps) {
  const { token } = useContext(TokenContext);
  const session = sessionSchema(props.currentMessage);
  if (!session) return <UnknownBubble {...props} />;
  // Because of `||`, an empty message token also falls back to the chat's token.
  return <SessionCard {...session} selectedToken={props.currentMessage.token || token} />;
}
