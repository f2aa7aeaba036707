/*
 * Renders a chat message that invites the patient to answer health questions. It reads a record
 * token and a response id from the message body, looks up the patient for that token, and hands
 * all three to the prompt card.
 */
import { Text } from '@/components/text/StyledText';
import { id, objectOf, optional } from '@/core/schemas/schema';
import { useAppSelector } from '@/core/store/useAppSelector';
import { HealthUpdatePromptCard } from '@/modules/healthRecords/components/HealthUpdatePromptCard';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { DefaultBubble } from '../kit/DefaultBubble';
import type { BubbleProps } from '../kit/types';
import { objectOrJson } from '../schemas';

const parseHealthUpdate = objectOrJson(objectOf({ token: optional(id), responseid: optional(id) }));

/** A message that asks the patient to answer some questions before an appointment. */
export function BubbleHealthUpdate(props: BubbleProps) {
  // A body that gives no parsed result is replaced by an empty object, so the bubble still
  // renders, with both ids undefined.
  const { token: recordToken, responseid } = parseHealthUpdate(props.currentMessage.msg) ?? {};
  const firstname = useAppSelector((state) => state.Account.details.firstname);
  const { patient } = useDoctorAndPatient(recordToken);
  const salutation = firstname ? `Hi ${firstname}` : 'Hi';
  return (
    <DefaultBubble {...props}>
      <Text xClass="Paragraph1">{`${salutation}, let’s go through a few quick questions before your visit.`}</Text>
      <HealthUpdatePromptCard responseid={responseid} token={recordToken} patient={patient} source="msgs" />
    </DefaultBubble>
  );
}
