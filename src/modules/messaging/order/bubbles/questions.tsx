import { useContext } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { showError } from '@/core/snackbar/showMessage';
import { OrdersService } from '@/modules/orders/OrdersService';

import { BubbleButton } from '../../bubbles/parts';
import { ChatToolbarContext } from '../../kit/ChatToolbarContext';
import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { usePatientFirstName } from '../contexts';
import { mapLinkSchema, unavailableItemsSchema, useJSONMessage } from '../messageSchemas';
import { createGreeting, LinkText, openOrCopyLink, Paragraph } from './parts';

// What the pharmacist asks the patient to decide.

export function BubbleUnavailableItems(props: BubbleProps) {
  const { unavailableItems = [] } = useJSONMessage(props.currentMessage.msg, unavailableItemsSchema) ?? {};
  const { submitChatMessage } = useContext(ChatToolbarContext);
  const [reply, isBusy] = useAsyncAction(async (answer: string) => submitChatMessage(answer));
  const greeting = createGreeting(usePatientFirstName());
  return (
    <DefaultBubble
      {...props}
      text={`${greeting}! Unfortunately, the items below are unavailable. What would you like to do?`}
    >
      {[...new Set(unavailableItems)]
        .filter((item) => item.trim())
        .map((item) => (
          <Paragraph key={item}>• {item}</Paragraph>
        ))}
      {['Remove these items', 'Find alternatives for me'].map((answer) => (
        <BubbleButton key={answer} title={answer} disabled={isBusy} onPress={() => reply(answer)} />
      ))}
      <MessagePharmacist />
    </DefaultBubble>
  );
}

export function BubbleConfirmMapLink(props: BubbleProps) {
  const { msg, orderid = '' } = props.currentMessage;
  const link = useJSONMessage(msg, mapLinkSchema)?.googlemaplink;
  const { submitChatMessage } = useContext(ChatToolbarContext);
  const firstName = usePatientFirstName();

  const [confirm, isBusy] = useAsyncAction(async () => {
    try {
      await OrdersService.confirmMapLink(orderid);
    } catch {
      return showError('An error occurred when confirming the map link');
    }
    submitChatMessage(`${firstName || 'Customer'} has confirmed the map link.`);
  });
  return (
    <DefaultBubble
      {...props}
      text={`${createGreeting(firstName)}, please confirm if the map link below is the correct delivery location:`}
    >
      {link ? <LinkText onPress={() => openOrCopyLink(link)}>{link}</LinkText> : null}
      <BubbleButton title="Confirm Map Link" disabled={isBusy} isLoading={isBusy} onPress={confirm} />
      <MessagePharmacist />
    </DefaultBubble>
  );
}

function MessagePharmacist() {
  const { chatToolbarTextInputRef } = useContext(ChatToolbarContext);
  return <BubbleButton title="Message Pharmacist" onPress={() => chatToolbarTextInputRef.current?.focus()} />;
}
