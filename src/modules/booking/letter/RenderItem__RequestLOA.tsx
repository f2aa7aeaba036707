import { StyleSheet, View } from 'react-native';

import { RadioButton } from '@/components/buttons/RadioButton';
import { Headings } from '@/components/text/Headings';
import { Note } from '@/components/widgets/notes/Note';
import type { FormItems } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

import { insurerOf, isOnline } from '../answers';
import { HealthCardOptions } from '../constants';
import type { BookingItemProps, BookingItems, SharedData } from '../types';
import { combinationOf, letterChoiceOf } from './letterData';

const options = [
  [HealthCardOptions.noLOA, 'YES, REQUEST NOW'],
  [HealthCardOptions.hasLOA, 'NO, I ALREADY HAVE AN LOA'],
  [HealthCardOptions.processInPerson, 'NO, I’D LIKE TO REQUEST IN PERSON'],
] as const;

/** Whether the app is to ask the insurer for the letter of authorisation. */
export function RenderItem__RequestLOA(props: BookingItemProps<'request_Loa'>) {
  const { item, formData, sharedData } = props;
  const { name, maxappointmentdays = 0 } = insurerOf(formData, sharedData) ?? {};
  const online = isOnline(formData);

  if (!sharedData.formConfiguration.hmo__finalCanReallyRequestLOA) {
    return (
      <Note textString={Language.get(online ? 'txt1076' : 'txt1119', { strings: [`${maxappointmentdays} days`] })} />
    );
  }
  const choice = letterChoiceOf(formData, sharedData);
  const write = props.setValue(props.targetData, item.id);
  return (
    <View style={styles.item}>
      <Headings heading={Language.get('txt1074', { strings: [name] })} subheading={Language.get('txt1123')} />
      <View role="radiogroup" aria-label="Letter of Authorization" style={styles.options}>
        {options
          .filter(([option]) => !online || option !== HealthCardOptions.processInPerson)
          .map(([option, title]) => (
            <RadioButton
              key={option}
              title={title}
              isChosen={option === choice}
              style={styles.option}
              onPress={() => write(option, { currID: combinationOf(formData, sharedData) })}
            />
          ))}
      </View>
    </View>
  );
}

RenderItem__RequestLOA.__validator = (
  request_Loa: BookingItems['request_Loa'],
  _: unknown,
  data: FormItems,
  shared: SharedData,
) => ({
  valid:
    !shared.formConfiguration.hmo__finalCanReallyRequestLOA ||
    letterChoiceOf({ ...(data as BookingItems), request_Loa }, shared) !== null ||
    null,
});

const styles = StyleSheet.create({ item: { gap: 15 }, options: { gap: 10 }, option: { alignSelf: 'stretch' } });
