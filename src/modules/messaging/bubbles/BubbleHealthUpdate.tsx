import { Text } from '@/components/text/StyledText';
import { id, objectOf, optional } from '@/core/schemas/schema';
import { useAppSelector } from '@/core/store/useAppSelector';
import { HealthUpdatePromptCard } from '@/modules/healthRecords/components/HealthUpdatePromptCard';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { DefaultBubble } from '../kit/DefaultBubble';
import type { BubbleProps } from '../kit/types';
import { valueOrJson } from '../schemas';

const healthUpdatePayload = valueOrJson(objectOf({ token: optional(id), responseid: optional(id) }));

export function BubbleHealthUpdate(props: BubbleProps) {
  const { token, responseid } = healthUpdatePayload(props.currentMessage.msg) ?? {};
  const firstname = useAppSelector((state) => state.Account.details.firstname);
  const { patient } = useDoctorAndPatient(token);
  return (
    <DefaultBubble {...props}>
      <Text xClass="Paragraph1">
        {`Hi${firstname ? ` ${firstname}` : ''}, let’s go through a few quick questions before your visit.`}
      </Text>
      <HealthUpdatePromptCard responseid={responseid} token={token} patient={patient} source="msgs" />
    </DefaultBubble>
  );
}
