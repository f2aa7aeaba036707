import { useNavigation } from '@react-navigation/native';
import PartyPopper from 'fluentui-emoji/icons/flat/party-popper.svg';
import { useEffect, useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { toPhil } from '@/core/dates/philippineTime';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { FormComponent } from '@/modules/forms/FormComponent';
import type { FormItem } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { Language } from '@/texts/Language';

import type { SignUp } from '../types';
import { ProgramPicture } from './ProgramPicture';

export function Screen__Dudeze_FinishedSigningUp({ route }: ScreenProps<'Dudeze_FinishedSigningUp'>) {
  const navigation = useNavigation();
  const isWide = useWindowDimensions().width >= 768;
  const payload = route.params?.payload;
  const summary = useMemo(() => payload && summaryOf(payload), [payload]);
  useEffect(() => {
    if (!payload) navigation.goBack();
  }, [payload, navigation]);

  return (
    <PlainScreen headType="close" title={Language.get('txt1448')} ready={!!summary}>
      <View style={styles.page}>
        <ProgramPicture picture={PartyPopper} style={isWide ? { maxWidth: 426 } : undefined} />
        <View style={styles.thanks}>
          <Text role="heading" xClass="Title1">
            {Language.get('txt1455')}
          </Text>
          <Text xClass="Paragraph1">{Language.get('txt1456')}</Text>
          <DashDivider />
        </View>
        <Text role="heading" xClass="Title1">
          Patient Details
        </Text>
        {summary && (
          <FormComponent formName="Dudeze_FinishedSigningUp" {...summary} previewMode rowGap={10} colGap={20} />
        )}
      </View>
    </PlainScreen>
  );
}

function summaryOf({
  firstname,
  middlename,
  lastname,
  birthdate,
  gender,
  mobilenumber,
  email,
  responses = [],
}: SignUp) {
  const row = (id: string, label: string, value = ''): FormItem => ({
    id,
    type: 'preview',
    label,
    value,
    optional: true,
  });
  // A typed answer carries the question's first choice along, which the patient never chose.
  const answers = responses.map(({ question, chosen_answer: { remarks, answer } }, place) =>
    row(`question_${place}`, question, remarks ?? answer),
  );
  const data = dataObjectCreator([
    row('firstname', Language.get('txt804'), firstname),
    row('middlename', 'Middle Name', middlename),
    row('lastname', Language.get('txt805'), lastname),
    row('dateofbirth', Language.get('txt151'), toPhil(birthdate, 'MMM DD, YYYY')),
    row('sex', Language.get('txt152'), ['Male', 'Female'][gender ?? -1] ?? 'Unknown'),
    row('mobilenumber', 'Mobile Number', mobilenumber),
    row('email', 'Email', email),
    ...answers,
  ]);
  const identity = [['firstname', 'middlename'], 'lastname', ['dateofbirth', 'sex'], 'mobilenumber'];
  return { data, order: [...identity, ...(email ? ['email'] : []), ...answers.map(({ id }) => id)] };
}

const styles = StyleSheet.create({
  page: { gap: 20, paddingTop: 10, paddingHorizontal: 20, paddingBottom: 30 },
  thanks: { gap: 10 },
});
