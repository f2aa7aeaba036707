import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Headings } from '@/components/text/Headings';
import { ColorAvatar } from '@/components/widgets/avatars/ColorAvatar';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useQuery } from '@/core/reading/useQuery';
import type { Infer, Schema } from '@/core/schemas/schema';
import { useAppSelector } from '@/core/store/useAppSelector';
import { GetFiles } from '@/modules/files/cloud/GetFiles';
import { Language } from '@/texts/Language';

import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import {
  contactSchema,
  orderUpdateSchema,
  patientsSchema,
  reminderSchema,
  staffSchema,
  useJSONMessage,
} from '../messageSchemas';
import { formatDay, HomeServiceTexts } from '../texts';
import { Bold, Paragraph } from './parts';

type Props<Content> = BubbleProps & { schema: Schema<Content>; children: (content: Content) => ReactNode };

function HomeServiceBubble<Content>({ schema, children, ...bubbleProps }: Props<Content>) {
  const content = useJSONMessage(bubbleProps.currentMessage.msg, schema);
  return content ? <DefaultBubble {...bubbleProps}>{children(content)}</DefaultBubble> : null;
}

const getFullName = ({ firstname, lastname }: { firstname?: string; lastname?: string } = {}) =>
  [firstname, lastname].filter(Boolean).join(' ');

export const BubbleHSConfirmed = (props: BubbleProps) => (
  <HomeServiceBubble {...props} schema={orderUpdateSchema}>
    {(orderUpdate) => HomeServiceTexts.confirmed(orderUpdate).formatted}
  </HomeServiceBubble>
);

export const BubbleHSReminder = (props: BubbleProps) => (
  <HomeServiceBubble {...props} schema={reminderSchema}>
    {(reminder) => HomeServiceTexts.reminder(reminder).formatted}
  </HomeServiceBubble>
);

export const BubbleHSSendContactDetails = (props: BubbleProps) => (
  <HomeServiceBubble {...props} schema={contactSchema}>
    {(booking) => {
      const { timeOfAppointment, mobilenumber, city, street, staff } = booking;
      const contactName = getFullName(booking);
      const strings = [formatDay(timeOfAppointment), contactName, city, street, getFullName(staff)];
      return Language.get('txt843', { strings, numbers: [mobilenumber] });
    }}
  </HomeServiceBubble>
);

export const BubbleHSSendPatientDetails = (props: BubbleProps) => (
  <HomeServiceBubble {...props} schema={patientsSchema}>
    {({ patients }) => <Patients patients={patients} />}
  </HomeServiceBubble>
);

export const BubbleHSStaffDetails = (props: BubbleProps) => (
  <HomeServiceBubble {...props} schema={staffSchema}>
    {({ staff }) => <Staff staff={staff} />}
  </HomeServiceBubble>
);

/** The `gender` of a patient is an index of this list. */
const genders = ['Male', 'female'];

type PatientsContent = Infer<typeof patientsSchema>;

const Patients = ({ patients }: PatientsContent) => (
  <>
    <Paragraph>Patient details have been updated.</Paragraph>
    {patients.map((patient, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: patients have no id, and a message never changes
      <Paragraph key={index}>
        <Bold>{getFullName(patient)}</Bold>
        {formatPatientDetails(patient)}
      </Paragraph>
    ))}
  </>
);

function formatPatientDetails({ orderData, birthdate, gender }: PatientsContent['patients'][number]): string {
  const testNames = orderData.map(({ name }) => name);
  const genderText = gender === undefined ? undefined : genders[gender];
  const details = [...testNames, toPhil(birthdate, dateFormatShortMonth), genderText];
  const lines = details.filter(Boolean).map((detail) => `\n- ${detail}`);
  return lines.join('');
}

function Staff({ staff = {} }: Infer<typeof staffSchema>) {
  const { uploadid = '', title } = staff;
  const photoUrl = useAppSelector((state) => state.Files.cache.all[uploadid]?.url);
  const shouldFetchPhoto = !!uploadid && !photoUrl;
  // Saves the URL of the photo in the store, from which `photoUrl` is selected.
  useQuery(() => GetFiles.orderpublicfile({ uploadid }), [uploadid], { enabled: shouldFetchPhoto });

  const staffName = getFullName(staff);
  return (
    <>
      <Paragraph>{Language.get('txt841')}</Paragraph>
      <ShadowPanel style={styles.staff}>
        <ColorAvatar size={80} avatarUser={{ name: staffName, profile_url: photoUrl }} />
        <Headings
          heading={staffName}
          headingTextProps={{ xClass: ['Title3', 'textCenter'] }}
          subheading={title}
          subheadingTextProps={{ xClass: ['Body3', 'gray400', 'textCenter'] }}
        />
      </ShadowPanel>
    </>
  );
}

const styles = StyleSheet.create({ staff: { alignItems: 'center', gap: 10, marginTop: 5, padding: 15 } });
