import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Headings } from '@/components/text/Headings';
import { ColorAvatar } from '@/components/widgets/avatars/ColorAvatar';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useRead } from '@/core/reading/useRead';
import type { Infer, Schema } from '@/core/schemas/schema';
import { useAppSelector } from '@/core/store/useAppSelector';
import { GetFiles } from '@/modules/files/cloud/GetFiles';
import { Language } from '@/texts/Language';

import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import {
  contactSchema,
  patientsSchema,
  paymentSchema,
  reminderSchema,
  staffSchema,
  useJSONMessage,
} from '../messageSchemas';
import { formatDay, HomeServiceTexts } from '../texts';
import { Bold, Paragraph } from './parts';

type Props<Payload> = BubbleProps & { shape: Schema<Payload>; children: (payload: Payload) => ReactNode };

/** It is left out where its content can't be read. */
function BookingBubble<Payload>({ shape, children, ...props }: Props<Payload>) {
  const payload = useJSONMessage(props.currentMessage.msg, shape);
  return payload ? <DefaultBubble {...props}>{children(payload)}</DefaultBubble> : null;
}

const nameOf = ({ firstname, lastname }: { firstname?: string; lastname?: string } = {}) =>
  [firstname, lastname].filter(Boolean).join(' ');

export const BubbleHSConfirmed = (props: BubbleProps) => (
  <BookingBubble {...props} shape={paymentSchema}>
    {(payment) => HomeServiceTexts.confirmed(payment).rich}
  </BookingBubble>
);

export const BubbleHSReminder = (props: BubbleProps) => (
  <BookingBubble {...props} shape={reminderSchema}>
    {(visit) => HomeServiceTexts.reminder(visit).rich}
  </BookingBubble>
);

export const BubbleHSSendContactDetails = (props: BubbleProps) => (
  <BookingBubble {...props} shape={contactSchema}>
    {({ timeOfAppointment, mobilenumber, city, street, staff, ...contact }) =>
      Language.get('txt843', {
        strings: [formatDay(timeOfAppointment), nameOf(contact), city, street, nameOf(staff)],
        numbers: [mobilenumber],
      })
    }
  </BookingBubble>
);

export const BubbleHSSendPatientDetails = (props: BubbleProps) => (
  <BookingBubble {...props} shape={patientsSchema}>
    {({ patients }) => <Patients patients={patients} />}
  </BookingBubble>
);

export const BubbleHSStaffDetails = (props: BubbleProps) => (
  <BookingBubble {...props} shape={staffSchema}>
    {({ staff }) => <Staff staff={staff} />}
  </BookingBubble>
);

const genders = ['Male', 'female'];

const Patients = ({ patients }: Infer<typeof patientsSchema>) => (
  <>
    <Paragraph>Patient details have been updated.</Paragraph>
    {patients.map((patient, place) => {
      const { orderData, birthdate, gender = -1 } = patient;
      const lines = [...orderData.map(({ name }) => name), toPhil(birthdate, dateFormatShortMonth), genders[gender]];
      return (
        // biome-ignore lint/suspicious/noArrayIndexKey: patients have no id, and a message never changes
        <Paragraph key={place}>
          <Bold>{nameOf(patient)}</Bold>
          {lines.map((line) => (line ? `\n- ${line}` : '')).join('')}
        </Paragraph>
      );
    })}
  </>
);

function Staff({ staff = {} }: Infer<typeof staffSchema>) {
  const { uploadid = '', title } = staff;
  const photo = useAppSelector((state) => state.Files.cache.all[uploadid]?.url);
  useRead(() => GetFiles.orderpublicfile({ uploadid }), [uploadid], { enabled: !!uploadid && !photo });

  const name = nameOf(staff);
  return (
    <>
      <Paragraph>{Language.get('txt841')}</Paragraph>
      <ShadowPanel style={styles.staff}>
        <ColorAvatar size={80} avatarUser={{ name, profile_url: photo }} />
        <Headings
          heading={name}
          headingTextProps={{ xClass: ['Title3', 'textCenter'] }}
          subheading={title}
          subheadingTextProps={{ xClass: ['Body3', 'gray400', 'textCenter'] }}
        />
      </ShadowPanel>
    </>
  );
}

const styles = StyleSheet.create({ staff: { alignItems: 'center', gap: 10, marginTop: 5, padding: 15 } });
