/*
 * Turns a doctor and the fetched details into the lower sections of the profile, each with a
 * heading above its content. `getSectionData` chooses the data, `contents` turns it into elements,
 * and sections whose content is undefined are dropped before the headings are added. The section
 * name ties these steps together, as it is the key in the data, the contents and the headings.
 * Booking goes through `actions`, while the link to the questions navigates by itself.
 */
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
  /**
   * Receives the layout of the topmost heading, whichever section that belongs to.
   */
  onFirstHeadingLayout: ViewProps['onLayout'];
};

/**
 * Each `SectionName` needs an entry here, because the render loop destructures the entry without a
 * check. `contentGap` is the space between the items of a section, not the space below its
 * heading.
 */
const sectionHeadings = {
  ClinicSchedules: { Icon: Calendar, textID: 'txt932', contentGap: 20 },
  FAQs: { Icon: Messages, textID: 'txt933', contentGap: 15 },
  Affiliations: { Icon: Community, textID: 'txt936', contentGap: 8 },
  Certifications: { Icon: Certificate, textID: 'txt935', contentGap: 15 },
  Education: { Icon: School, textID: 'txt934', contentGap: 15 },
} as const;

export function ProfileSections({ doctor, details, actions, onFirstHeadingLayout }: Props) {
  const sectionData = getSectionData(doctor, details.clinics);
  // A clinic that no insurer lists has no entry here. Its card then gets undefined and leaves out
  // the health cards.
  const healthCardsByClinic = getHMOByClinic(details.hmos);
  // An undefined section must stay undefined here, so that the filter below can drop it with its
  // heading. The subtitles are the keys, so they must differ within a section.
  const renderSubsections = (subsections: typeof sectionData.Education) =>
    subsections?.map((subsection) => <TextWFieldBold key={subsection.subtitle} {...subsection} gap={8} />);

  const contents: Record<SectionName, ReactNode> = {
    ClinicSchedules: sectionData.ClinicSchedules?.map((clinic) => (
      <ClinicSchedule
        key={clinic.clinicid}
        data={clinic}
        hmos={healthCardsByClinic[clinic.clinicid]}
        primaryAction={actions.book}
        preventBooking={actions.preventBooking}
      />
    )),
    FAQs: sectionData.FAQs && (
      <>
        {sectionData.FAQs.map((faq) => (
          <FAQItem key={`${faq.question}__${faq.answer}`} {...faq} />
        ))}
        <SeeMoreFAQs data={doctor.faqs} />
      </>
    ),
    Affiliations: sectionData.Affiliations?.map((affiliation) => (
      <Text key={affiliation} xClass="Body1">
        {affiliation}
      </Text>
    )),
    Certifications: renderSubsections(sectionData.Certifications),
    Education: renderSubsections(sectionData.Education),
  };
  const clinicCountText = Language.get('txt938', { strings: [details.clinics?.length] });

  // The sections appear in the order in which `contents` lists them, since `Object.keys` keeps the
  // insertion order of such names. The cast is needed because `Object.keys` returns plain strings.
  const sectionNames = Object.keys(contents) as SectionName[];
  const filledSectionNames = sectionNames.filter((sectionName) => contents[sectionName]);
  // The index counts only the sections that are left. For a doctor without clinics and questions,
  // for example, the heading of the affiliations can be the one that reports its layout.
  return filledSectionNames.map((sectionName, index) => {
    const { Icon, textID, contentGap } = sectionHeadings[sectionName];
    return (
      <View key={sectionName}>
        <View onLayout={index === 0 ? onFirstHeadingLayout : undefined} style={styles.heading}>
          <Icon aria-hidden width={36} height={36} strokeWidth={1.4} color={Theme.Colors.brand.primary} />
          <Headings
            containerStyle={styles.headingTexts}
            heading={Language.get(textID)}
            subheading={sectionName === 'ClinicSchedules' && clinicCountText}
          />
        </View>
        <View style={{ gap: contentGap }}>{contents[sectionName]}</View>
      </View>
    );
  });
}

/**
 * Gets all questions of the doctor, not just those in the profile. If there are six, the profile
 * shows two, but the link text and the opened screen get all six.
 */
function SeeMoreFAQs({ data: questions = [] }: { data?: Question[] }) {
  const navigation = useNavigation();
  const openQuestions = () => navigation.navigate(ScreenNames.FAQItems, { data: questions });
  return (
    <Touchable hitSlop={12} onPress={openQuestions} style={styles.link}>
      {Language.get('txt942', { strings: [questions.length] })}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingTop: 35, paddingBottom: 15 },
  headingTexts: { flex: 1 },
  link: { alignSelf: 'flex-start' },
});
