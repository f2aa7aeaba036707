import { StyleSheet, View } from 'react-native';

import { RadioButton } from '@/components/buttons/RadioButton';
import { Headings } from '@/components/text/Headings';
import { Note } from '@/components/widgets/notes/Note';
import type { FormItems } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

import { HealthCardOptions } from '../constants';
import { getInsurer, isOnline } from '../formData';
import type { BookingItemProps, BookingItems, SharedData } from '../types';
import { getSelectedLOAOption, joinDetailsAffectingLOA } from './loaData';

const { noLOA, hasLOA, processInPerson } = HealthCardOptions;

const allOptions = [
  { option: noLOA, title: 'YES, REQUEST NOW' },
  { option: hasLOA, title: 'NO, I ALREADY HAVE AN LOA' },
  { option: processInPerson, title: 'NO, I’D LIKE TO REQUEST IN PERSON' },
];

/** Asks whether the app should request the letter of authorisation (LOA) from the insurer. */
export function RenderItem__RequestLOA(props: BookingItemProps<'request_Loa'>) {
  const { item, formData, sharedData } = props;
  const { name: insurerName, maxappointmentdays = 0 } = getInsurer(formData, sharedData) ?? {};
  const isOnlineConsultation = isOnline(formData);

  if (!sharedData.formConfiguration.hmo__finalCanReallyRequestLOA) {
    const noteID = isOnlineConsultation ? 'txt1076' : 'txt1119';
    return <Note textString={Language.get(noteID, { strings: [`${maxappointmentdays} days`] })} />;
  }
  const availableOptions = isOnlineConsultation
    ? allOptions.filter(({ option }) => option !== processInPerson)
    : allOptions;
  const selectedOption = getSelectedLOAOption(formData, sharedData);
  const updateItem = props.setValue(props.targetData, item.id);
  return (
    <View style={styles.item}>
      <Headings heading={Language.get('txt1074', { strings: [insurerName] })} subheading={Language.get('txt1123')} />
      <View role="radiogroup" aria-label="Letter of Authorization" style={styles.options}>
        {availableOptions.map(({ option, title }) => (
          <RadioButton
            key={option}
            title={title}
            isChosen={option === selectedOption}
            style={styles.option}
            onPress={() => updateItem(option, { currID: joinDetailsAffectingLOA(formData, sharedData) })}
          />
        ))}
      </View>
    </View>
  );
}

RenderItem__RequestLOA.__validator = (
  request_Loa: BookingItems['request_Loa'],
  _standardValidator: unknown,
  formItems: FormItems,
  sharedData: SharedData,
) => {
  const canRequestLOA = sharedData.formConfiguration.hmo__finalCanReallyRequestLOA;
  const formData = { ...(formItems as BookingItems), request_Loa };
  const hasSelectedOption = getSelectedLOAOption(formData, sharedData) !== null;
  return { valid: !canRequestLOA || hasSelectedOption || null };
};

const styles = StyleSheet.create({ item: { gap: 15 }, options: { gap: 10 }, option: { alignSelf: 'stretch' } });
