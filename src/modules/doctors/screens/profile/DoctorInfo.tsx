import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { computeYrsExperience } from '@/modules/directory/doctorTexts';
import type { DirectoryDoctor } from '@/modules/directory/types';
import { Language } from '@/texts/Language';

import { ConsultationType } from '../../components/ConsultationType';
import { TextWFieldBold } from './TextWFieldBold';

type Props = { results: DirectoryDoctor['professional']; hasVirtual?: boolean; hasOnsite?: boolean };

export function DoctorInfo({ results = {}, hasVirtual, hasOnsite }: Props) {
  const { mainspecialty, practicingSince, subspecialty = [] } = results;
  const fields = [
    { subtitle: Language.get('txt913'), lines: mainspecialty ? [mainspecialty] : [] },
    {
      subtitle: Language.get('txt914'),
      lines: practicingSince ? [`${computeYrsExperience(practicingSince)} Years`] : [],
    },
    { subtitle: Language.get('txt915'), lines: subspecialty },
  ].filter(({ lines }) => lines.length);

  return (
    <View style={styles.grid}>
      {fields.map((field) => (
        <View key={field.subtitle} style={styles.cell}>
          <TextWFieldBold {...field} />
        </View>
      ))}
      {(hasVirtual ?? hasOnsite) !== undefined && (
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
