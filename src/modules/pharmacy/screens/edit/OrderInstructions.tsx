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

export function OrderInstructions() {
  const navigation = useNavigation();
  const { prescriptionID } = useContext(Context_EditPrescriptionSection);
  const { details, update, isLoading } = usePrescriptionActions(prescriptionID);
  const stored = details?.remarks ?? '';
  const [text, setText] = useState(stored);
  useEffect(() => setText(stored), [stored]);

  const field = useRef<TextInputRef>(null);
  const [isFocused, setIsFocused] = useState(true);
  useTimeout(400, () => field.current?.focus());
  const { height } = useWindowDimensions();
  const lines = !isFocused || height >= 820 ? 5 : height < 740 ? 3 : 4;

  const save = () =>
    update({ payload: { remarks: text }, thenCallback: () => navigation.isFocused() && navigation.goBack() });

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
  const footer = (
    <BottomButton
      onlyPrimary
      primaryTitle="Save to Basket"
      // Without lines, nothing at all would be specified.
      primaryDisabled={text === stored || !(text.trim() || details?.items.length)}
      isPrimaryLoading={isLoading}
      onPressPrimary={save}
    />
  );

  return (
    <SheetPage header={header} footer={footer}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        <InstructionsField
          textFieldRef={field}
          height={lines * 20}
          value={text}
          onChangeText={setText}
          isFocused={isFocused}
          onFocus={() => setIsFocused(true)}
          onBlur={() => setIsFocused(false)}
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
      <View style={styles.words}>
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
  words: { flex: 1, gap: 4 },
});
