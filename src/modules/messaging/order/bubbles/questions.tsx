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
import { getSalutation, LinkText, openOrCopyLink, Paragraph } from './parts';

const unavailableItemsAnswers = ['Remove these items', 'Find alternatives for me'];

/** Lists the ordered items that are unavailable. The patient can answer the pharmacist with a button. */
export function BubbleUnavailableItems(props: BubbleProps) {
  const { unavailableItems = [] } = useJSONMessage(props.currentMessage.msg, unavailableItemsSchema) ?? {};
  const { submitChatMessage } = useContext(ChatToolbarContext);
  const [sendAnswer, isSending] = useAsyncAction(async (answer: string) => submitChatMessage(answer));
  const firstName = usePatientFirstName();
  const itemNames = [...new Set(unavailableItems)].filter((name) => name.trim());
  return (
    <DefaultBubble
      {...props}
      text={`${getSalutation(firstName)}! Unfortunately, the items below are unavailable. What would you like to do?`}
    >
      {itemNames.map((name) => (
        <Paragraph key={name}>• {name}</Paragraph>
      ))}
      {unavailableItemsAnswers.map((answer) => (
        <BubbleButton key={answer} title={answer} disabled={isSending} onPress={() => sendAnswer(answer)} />
      ))}
      <MessagePharmacistButton />
    </DefaultBubble>
  );
}

/** Shows a link to the delivery location on a map, and a button to confirm that the location is correct. */
export function BubbleConfirmMapLink(props: BubbleProps) {
  const { msg, orderid = '' } = props.currentMessage;
  const mapLink = useJSONMessage(msg, mapLinkSchema)?.googlemaplink;
  const { submitChatMessage } = useContext(ChatToolbarContext);
  const firstName = usePatientFirstName();

  const [confirmLocation, isConfirming] = useAsyncAction(async () => {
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
      text={`${getSalutation(firstName)}, please confirm if the map link below is the correct delivery location:`}
    >
      {mapLink ? <LinkText onPress={() => openOrCopyLink(mapLink)}>{mapLink}</LinkText> : null}
      <BubbleButton
        title="Confirm Map Link"
        disabled={isConfirming}
        isLoading={isConfirming}
        onPress={confirmLocation}
      />
      <MessagePharmacistButton />
    </DefaultBubble>
  );
}

function MessagePharmacistButton() {
  const { chatToolbarTextInputRef } = useContext(ChatToolbarContext);
  return <BubbleButton title="Message Pharmacist" onPress={() => chatToolbarTextInputRef.current?.focus()} />;
}
