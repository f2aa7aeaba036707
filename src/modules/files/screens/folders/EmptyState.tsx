/*
 * Shows a centred illustration, title and subtitle in place of content that is missing. The
 * entries of `EmptyStateInfo` have the same keys as the required props of `EmptyState`, so a
 * caller can spread one entry into the component. The component keeps no state, and its caller
 * decides when to show it.
 */
import Calendar from '@tabler/icons/outline/calendar.svg';
import Letter from '@tabler/icons/outline/file-certificate.svg';
import Folder from '@tabler/icons/outline/folder-open.svg';
import Folders from '@tabler/icons/outline/folders.svg';
import Receipt from '@tabler/icons/outline/receipt.svg';
import Stethoscope from '@tabler/icons/outline/stethoscope.svg';
import Ticket from '@tabler/icons/outline/ticket.svg';
import type { FC, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Text } from '@/components/text/StyledText';

/**
 * The object has no type annotation, so an entry that lacks `icon`, `title` or `subtitle` is
 * reported only where it is spread into `EmptyState`.
 */
export const EmptyStateInfo = {
  Appointments: {
    icon: Calendar,
    title: 'No Consultation request found',
    subtitle: 'All consultations with your doctors will be shown here',
  },
  LOA: {
    icon: Letter,
    title: 'No LOA request found',
    subtitle: 'All LOA requests with your doctors will be shown here',
  },
  MyDoctors: {
    icon: Stethoscope,
    title: 'No doctors on your list yet',
    subtitle: 'All your doctors will be shown here',
  },
  Bills: {
    icon: Receipt,
    title: 'No bills sent to you',
    subtitle: 'All bills sent to you by your doctors will be shown here',
  },
  Files: {
    icon: Folder,
    title: 'No files shared with you',
    subtitle: 'Prescriptions, Lab Requests and other files sent to you by your doctors will be shown here.',
  },
  Folders: {
    icon: Folders,
    title: 'No folders',
    subtitle: 'Folders are automatically created when you connect with a doctor.',
  },
  Redeemables: {
    icon: Ticket,
    title: 'No Redeemables',
    subtitle: 'All redeemables attached to your prescriptions will be displayed here',
  },
};

/**
 * Optional `children` are drawn below the subtitle, in the same column and with the same gap.
 */
type Props = { icon: FC<SvgProps>; title: string; subtitle: string; children?: ReactNode };

export const EmptyState = ({ icon, title, subtitle, children }: Props) => (
  <View style={styles.column}>
    <LineIllustration drawing={icon} size={120} />
    <Text xClass="_titleMedium">{title}</Text>
    <Text xClass={['_subheadRegular', 'labelColor', 'textCenter']}>{subtitle}</Text>
    {children}
  </View>
);

/**
 * The column takes at most 80% of the parent's width, so long subtitles wrap before they reach the
 * edges.
 */
const styles = StyleSheet.create({ column: { maxWidth: '80%', alignSelf: 'center', alignItems: 'center', gap: 10 } });
