/*
 * Lets the patient write instructions for the pharmacist in place of, or in addition to, picking
 * items. The text is a local draft that starts from the saved remarks, and it reaches the
 * prescription only when the save button is pressed. The field's height follows its focus and the
 * window height, so that it fits above the keyboard, and a card below it leads to the catalog
 * search.
 */
import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Touchable } from '@/components/buttons/Touchable';
import { ChevronRight } from '@/components/icons/ChevronRight';
import { SearchIcon } from '@/components/icons/SearchIcon';
import type { TextInputRef } from '@/components/inputs/TextInput';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useTimeout } from '@/core/hooks/timers';

import { InstructionsField } from '../../components/InstructionsField';
import { usePrescriptionActions } from '../../prescriptions/usePrescriptionActions';
import { SheetScreenNames } from '../../routeNames';
import { SheetPage } from './SheetPage';
import { Context_EditPrescriptionSection } from './useTempPrescriptionBasket';

const focusDelayMs = 400;
const lineHeight = 20;
const maxLineCount = 5;

const minWindowHeights = { fourLines: 740, allLines: 820 };

/**
 * The limits are exclusive: a window of 739 gets 3 lines, 740 gets 4 and 820 gets all 5. With 20
 * per line, the field is then 60, 80 or 100 high.
 */
function getLineCountAboveKeyboard(windowHeight: number): number {
  if (windowHeight < minWindowHeights.fourLines) return 3;
  return windowHeight < minWindowHeights.allLines ? 4 : maxLineCount;
}

export function OrderInstructions() {
  const navigation = useNavigation();
  const { prescriptionID } = useContext(Context_EditPrescriptionSection);
  const { details: prescription, update, isLoading } = usePrescriptionActions(prescriptionID);
  const savedInstructions = prescription?.remarks ?? '';
  const [instructions, setInstructions] = useState(savedInstructions);
  // Copies the remarks into the draft when they arrive after the first render. Any later change of
  // the saved text replaces the draft too, including what has been typed so far.
  useEffect(() => setInstructions(savedInstructions), [savedInstructions]);

  const fieldRef = useRef<TextInputRef>(null);
  // Starts as true although the focus comes 400 ms later, so the field already has its height for
  // the open keyboard and doesn't shrink when the focus arrives.
  const [isFieldFocused, setIsFieldFocused] = useState(true);
  useTimeout(focusDelayMs, () => fieldRef.current?.focus());
  const { height: windowHeight } = useWindowDimensions();
  // Without focus the field returns to 5 lines, whatever the window height.
  const lineCount = isFieldFocused ? getLineCountAboveKeyboard(windowHeight) : maxLineCount;

  // The patient has chosen to specify the items. Without instructions and items, the order would include all items.
  const wouldOrderWholePrescription = !instructions.trim() && !prescription?.items.length;
  const saveInstructions = () =>
    update({
      payload: { remarks: instructions },
      // If the patient has moved to another screen during the update, going back would close that
      // screen instead of this one.
      thenCallback: () => {
        if (navigation.isFocused()) navigation.goBack();
      },
    });

  const header = (
    <>
      <Text role="heading" xClass="Title3">
        Enter order instructions to pharmacist
      </Text>
      <Text xClass={['Body3', 'gray400']}>
        Prices of items will be provided once our pharmacists has reviewed your order.
      </Text>
    </>
  );
  // Saving needs a changed text that leaves something to order. If a prescription without items
  // has saved instructions and the patient clears them, the text has changed but the button stays
  // disabled. With at least one item, clearing them can be saved.
  const footer = (
    <BottomButton
      onlyPrimary
      primaryTitle="Save to Basket"
      primaryDisabled={instructions === savedInstructions || wouldOrderWholePrescription}
      isPrimaryLoading={isLoading}
      onPressPrimary={saveInstructions}
    />
  );

  // `handled` lets a tap on the search card work at once while the keyboard is open, which is the
  // usual state here because the field focuses itself.
  return (
    <SheetPage header={header} footer={footer}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        <InstructionsField
          textFieldRef={fieldRef}
          height={lineCount * lineHeight}
          value={instructions}
          onChangeText={setInstructions}
          isFocused={isFieldFocused}
          onFocus={() => setIsFieldFocused(true)}
          onBlur={() => setIsFieldFocused(false)}
        />
        <SearchCatalogCard />
      </ScrollView>
    </SheetPage>
  );
}

function SearchCatalogCard() {
  const navigation = useNavigation();
  return (
    <Touchable onPress={() => navigation.navigate(SheetScreenNames.SearchCatalog)} style={styles.card}>
      <SearchIcon color="white" />
      <View style={styles.texts}>
        <Text xClass={['Body5', 'white']}>Want to search for items instead?</Text>
        <Text xClass={['Label1', 'white']}>By searching, you will be able to view the prices of each item.</Text>
      </View>
      <ChevronRight pathFill="white" />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  body: { gap: 16, paddingHorizontal: 20, paddingVertical: 10 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 10,
    backgroundColor: Theme.Colors.brand.purple,
  },
  texts: { flex: 1, gap: 4 },
});
