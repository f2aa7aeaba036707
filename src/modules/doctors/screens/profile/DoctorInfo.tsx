import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { computeYrsExperience } from '@/modules/directory/doctorTexts';
import type { DirectoryDoctor } from '@/modules/directory/types';
import { Language } from '@/texts/Language';

import { ConsultationType } from '../../components/ConsultationType';
import { TextWFieldBold } from './TextWFieldBold';

type Props = {
  /** The doctor's specialties and experience. */
  results: DirectoryDoctor['professional'];
  hasVirtual?: boolean;
  hasOnsite?: boolean;
};

export function DoctorInfo({ results: professionalInfo = {}, hasVirtual, hasOnsite }: Props) {
  const { mainspecialty, practicingSince, subspecialty: subspecialties = [] } = professionalInfo;
  const specialties = mainspecialty ? [mainspecialty] : [];
  const experienceLines = practicingSince ? [`${computeYrsExperience(practicingSince)} Years`] : [];
  const fields = [
    { subtitle: Language.get('txt913'), lines: specialties },
    { subtitle: Language.get('txt914'), lines: experienceLines },
    { subtitle: Language.get('txt915'), lines: subspecialties },
  ];
  const filledFields = fields.filter(({ lines }) => lines.length);
  const areConsultationTypesKnown = hasVirtual !== undefined || hasOnsite !== undefined;

  return (
    <View style={styles.grid}>
      {filledFields.map((field) => (
        <View key={field.subtitle} style={styles.cell}>
          <TextWFieldBold {...field} />
        </View>
      ))}
      {areConsultationTypesKnown && (
        <View style={styles.cell}>
          <Text xClass="Label2">{Language.get('txt916')}</Text>
          <ConsultationType name={Language.get('txt950')} nameClass="Body1" isAvailable={hasVirtual} />
          <ConsultationType name={Language.get('txt949')} nameClass="Body1" isAvailable={hasOnsite} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 15 },
  cell: { width: '50%', gap: 5, paddingRight: 8 },
});
