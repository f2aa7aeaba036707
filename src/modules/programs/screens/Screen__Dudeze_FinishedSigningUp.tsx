/*
 * Confirms a sign-up and lists the submitted details as read-only form items. The payload comes
 * from the route params, where the sign-up form puts it after a successful request.
 * `createSummary` turns it into the `data` and `order` that FormComponent takes as props. Without
 * a payload there is nothing to show, so the screen stays unready and navigates back.
 */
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

/**
 * The limit itself counts as a tablet: a width of 768 limits the picture to 426, while 767 leaves
 * it at full width.
 */
const minTabletWidth = 768;

/** Thanks the patient for the sign-up to the glucose-sensor programme, and shows what the patient has sent. */
export function Screen__Dudeze_FinishedSigningUp({ route }: ScreenProps<'Dudeze_FinishedSigningUp'>) {
  const navigation = useNavigation();
  const { width } = useWindowDimensions();
  const isTablet = width >= minTabletWidth;
  const signUp = route.params?.payload;
  // Memoised on the payload, so a render caused by a resized window doesn't rebuild the items.
  const summary = useMemo(() => signUp && createSummary(signUp), [signUp]);
  // Navigation is a side effect, so it waits until after the render. That first render therefore
  // has to cope with a missing summary.
  useEffect(() => {
    if (!signUp) navigation.goBack();
  }, [signUp, navigation]);

  return (
    <PlainScreen headType="close" title={Language.get('txt1448')} ready={!!summary}>
      <View style={styles.page}>
        <ProgramPicture picture={PartyPopper} style={isTablet ? { maxWidth: 426 } : undefined} />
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

/**
 * Object keys are strings, so the numeric gender is converted before the lookup: 0 becomes "0" and
 * gives Male. A missing gender becomes "undefined", matches no key and ends as Unknown.
 */
const genderLabels: Partial<Record<string, string>> = { 0: 'Male', 1: 'Female' };

/**
 * Separates the answers from the personal details. Missing responses count as an empty list, and
 * an undefined detail becomes an empty value through the default of `createPreview`.
 */
function createSummary({ responses = [], ...details }: SignUp) {
  const createPreview = (id: string, label: string, value = ''): FormItem => ({
    id,
    type: 'preview',
    label,
    value,
    optional: true,
  });
  // `??` keeps an empty typed answer empty: with remarks '' and answer 'Yes', the value is ''.
  // With `||`, the choice 'Yes' would appear as if the patient had picked it.
  const questionItems = responses.map(({ question, chosen_answer: { remarks, answer } }, index) => {
    // A typed answer is in `remarks`. In this case, `answer` contains a choice that the patient hasn't selected.
    const value = remarks ?? answer;
    return createPreview(`question_${index}`, question, value);
  });
  const genderLabel = genderLabels[String(details.gender)] ?? 'Unknown';
  const data = dataObjectCreator([
    createPreview('firstname', Language.get('txt804'), details.firstname),
    createPreview('middlename', 'Middle Name', details.middlename),
    createPreview('lastname', Language.get('txt805'), details.lastname),
    createPreview('dateofbirth', Language.get('txt151'), toPhil(details.birthdate, 'MMM DD, YYYY')),
    createPreview('sex', Language.get('txt152'), genderLabel),
    createPreview('mobilenumber', 'Mobile Number', details.mobilenumber),
    createPreview('email', 'Email', details.email),
    ...questionItems,
  ]);
  // Lists item ids from `data`; an inner list puts two items in one row. The email is left out if
  // the patient gave none, although its item stays in `data`. With two answers, the list ends with
  // question_0 and question_1.
  const order = [
    ['firstname', 'middlename'],
    'lastname',
    ['dateofbirth', 'sex'],
    'mobilenumber',
    ...(details.email ? ['email'] : []),
    ...questionItems.map(({ id }) => id),
  ];
  return { data, order };
}

const styles = StyleSheet.create({
  page: { gap: 20, paddingTop: 10, paddingHorizontal: 20, paddingBottom: 30 },
  thanks: { gap: 10 },
});
