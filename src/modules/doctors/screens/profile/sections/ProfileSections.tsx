import { useNavigation } from '@react-navigation/native';
import Community from '@tabler/icons/outline/building-community.svg';
import Calendar from '@tabler/icons/outline/calendar-time.svg';
import Certificate from '@tabler/icons/outline/certificate.svg';
import Messages from '@tabler/icons/outline/messages.svg';
import School from '@tabler/icons/outline/school.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ScreenNames } from '@/modules/directory/routeNames';
import type { DirectoryDoctor, Question } from '@/modules/directory/types';
import type { DoctorDetails } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import { FAQItem } from '../../../components/FAQItem';
import { TextWFieldBold } from '../TextWFieldBold';
import type { ProfileActions } from '../useProfileActions';
import { ClinicSchedule } from './ClinicSchedule';
import { getHMOByClinic, getSectionData, type SectionName } from './sectionData';

type Props = {
  doctor: DirectoryDoctor;
  details: DoctorDetails;
  actions: ProfileActions;
  onFirstHeadingLayout: ViewProps['onLayout'];
};

const HeadingsInfo = {
  ClinicSchedules: { Drawing: Calendar, heading: 'txt932', gap: 20 },
  FAQs: { Drawing: Messages, heading: 'txt933', gap: 15 },
  Affiliations: { Drawing: Community, heading: 'txt936', gap: 8 },
  Certifications: { Drawing: Certificate, heading: 'txt935', gap: 15 },
  Education: { Drawing: School, heading: 'txt934', gap: 15 },
} as const;

export function ProfileSections({ doctor, details, actions, onFirstHeadingLayout }: Props) {
  const { ClinicSchedules, FAQs, Affiliations, Certifications, Education } = getSectionData(doctor, details.clinics);
  const cards = getHMOByClinic(details.hmos);
  const subsections = (entries: typeof Education) =>
    entries?.map((entry) => <TextWFieldBold key={entry.subtitle} {...entry} gap={8} />);

  const entries: Record<SectionName, ReactNode> = {
    ClinicSchedules: ClinicSchedules?.map((clinic) => (
      <ClinicSchedule
        key={clinic.clinicid}
        data={clinic}
        hmos={cards[clinic.clinicid]}
        primaryAction={actions.book}
        preventBooking={actions.preventBooking}
      />
    )),
    FAQs: FAQs && (
      <>
        {FAQs.map((faq) => (
          <FAQItem key={`${faq.question}__${faq.answer}`} {...faq} />
        ))}
        <SeeMoreFAQs data={doctor.faqs} />
      </>
    ),
    Affiliations: Affiliations?.map((name) => (
      <Text key={name} xClass="Body1">
        {name}
      </Text>
    )),
    Certifications: subsections(Certifications),
    Education: subsections(Education),
  };
  const clinicCount = Language.get('txt938', { strings: [details.clinics?.length] });

  return (Object.keys(entries) as SectionName[])
    .filter((name) => entries[name])
    .map((name, place) => {
      const { Drawing, heading, gap } = HeadingsInfo[name];
      return (
        <View key={name}>
          <View onLayout={place === 0 ? onFirstHeadingLayout : undefined} style={styles.heading}>
            <Drawing aria-hidden width={36} height={36} strokeWidth={1.4} color={Theme.Colors.brand.primary} />
            <Headings
              containerStyle={styles.words}
              heading={Language.get(heading)}
              subheading={name === 'ClinicSchedules' && clinicCount}
            />
          </View>
          <View style={{ gap }}>{entries[name]}</View>
        </View>
      );
    });
}

function SeeMoreFAQs({ data = [] }: { data?: Question[] }) {
  const navigation = useNavigation();
  return (
    <Touchable hitSlop={12} onPress={() => navigation.navigate(ScreenNames.FAQItems, { data })} style={styles.link}>
      {Language.get('txt942', { strings: [data.length] })}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingTop: 35, paddingBottom: 15 },
  words: { flex: 1 },
  link: { alignSelf: 'flex-start' },
});
