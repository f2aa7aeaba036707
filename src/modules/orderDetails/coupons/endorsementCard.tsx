import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { AppLogo, PartnerLabLogo } from '../blocks/logos';

type CodeBoxProps = { color: string; header: ReactNode; paymentStatus: string; children: ReactNode };

/** Shows the endorsement code, with which the laboratory's staff finds the booking. */
export const CodeBox = ({ color, header, paymentStatus, children }: CodeBoxProps) => (
  <View style={[styles.box, { borderColor: color }]}>
    <View style={[styles.codeHeader, { backgroundColor: color }]}>{header}</View>
    <View style={styles.code}>
      {children}
      <View style={[styles.paymentStatus, { backgroundColor: color }]}>
        <Text xClass={['Label2', 'white']}>{paymentStatus}</Text>
      </View>
    </View>
  </View>
);

export const Field = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.field}>
    <Text xClass={['Label1', 'gray600']}>{label}</Text>
    <Text xClass="Body2">{value}</Text>
  </View>
);

type BranchInstructionsProps = {
  code?: string;
  lastStaffSteps: string[];
};

export function BranchInstructions({ code: endorsementCode, lastStaffSteps }: BranchInstructionsProps) {
  const navigation = useNavigation();
  const openPrivacyPolicy = () =>
    navigation.navigate('Flow__TermsAndConditions/TermsAndConditions', {
      dataType: 'dataPolicyHPExpress',
      agreements: [{ value: true }],
      viewOnly: true,
    });
  const searchSteps: Step[] = endorsementCode
    ? [{ text: 'Search endorsement using LOA ID: ', boldEnd: endorsementCode }]
    : [];
  return (
    <View style={styles.instructions}>
      <Steps
        title="Patient Instructions"
        steps={[
          { text: 'Upon arrival, request a queue number from HP staff—', boldEnd: 'no paperwork needed' },
          { text: 'Present this screen along with 1 valid ID.' },
        ]}
      />
      <Steps
        title="For Ve-Vuvuziziz Staff"
        steps={[
          ...searchSteps,
          { text: 'Verify patient info with the ID provided.' },
          ...lastStaffSteps.map((text) => ({ text })),
        ]}
      />
      <Touchable role="link" onPress={openPrivacyPolicy} style={styles.link}>
        <Text xClass={['Hyperlink3', 'dodgerblue', 'textCenter']}>View Ve-Vuvuziziz's Data Privacy Policy</Text>
      </Touchable>
      <View style={styles.footer}>
        <AppLogo height={20} />
        <PartnerLabLogo height={20} />
      </View>
    </View>
  );
}

type Step = {
  text: string;
  boldEnd?: string;
};

const Steps = ({ title, steps }: { title: string; steps: Step[] }) => (
  <View style={styles.steps}>
    <Text role="heading" xClass="Body2">
      {title}
    </Text>
    {steps.map(({ text, boldEnd }, index) => (
      <View key={text} style={styles.step}>
        <Text xClass="Paragraph2" style={styles.number}>{`${index + 1}.`}</Text>
        <Text xClass={['Paragraph2', 'flex']}>
          {text}
          {boldEnd !== undefined && (
            <>
              <Text xClass={['Paragraph2', 'bold']}>{boldEnd}</Text>.
            </>
          )}
        </Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  box: { overflow: 'hidden', borderWidth: 1, borderRadius: 10, backgroundColor: 'white' },
  codeHeader: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, padding: 8 },
  code: { alignItems: 'center', gap: 8, padding: 12 },
  paymentStatus: { paddingHorizontal: 12, paddingVertical: 4, borderRadius: 12 },
  field: { flexGrow: 1, flexShrink: 1, gap: 3 },
  instructions: { gap: 15, padding: 10, paddingTop: 15 },
  steps: { gap: 4 },
  step: { flexDirection: 'row' },
  number: { minWidth: 18 },
  link: { justifyContent: 'center', minHeight: 30 },
  footer: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 20,
    paddingTop: 15,
    borderTopWidth: 1,
    borderTopColor: Theme.Colors.brand.gray100,
  },
});
