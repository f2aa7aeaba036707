/*
 * Lays out the form for one location, while `useAddressEntry` holds the state and the actions. The
 * route params go into that hook, which returns the form, the flags for loading and validity, and
 * the handlers for leaving, saving and removing. The screen itself only picks the titles and
 * connects the keyboard scroller.
 */
import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { useKBScrollerForTextInput } from '@/core/hooks/useKBScrollerForTextInput';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { FormComponent } from '@/modules/forms/FormComponent';

import { useAddressEntry } from './useAddressEntry';

/**
 * The keys have to cover each `serviceType` of `AddressEntryParams`, since the heading is looked
 * up by it.
 */
const headings = { pharmacy: 'Add Location for Delivery', homeservice: 'Add Location for Home Service' };

/** Lets the patient add, edit or remove a location in the address book. */
export function AddressBookEntry({ route: { params = {} } }: ScreenProps<'AddressBookEntry'>) {
  const navigation = useNavigation();
  const { isReady, isEditing, isBusy, form, isValid, scrollRef, leave, save, confirmAndRemove } =
    useAddressEntry(params);
  // `scrollRef` comes from `useAddressEntry`, so both hooks work with the same scroll view. The
  // scroller also needs the layout of the buttons, which is why they are wrapped in a view with
  // `onLayout`.
  const scroller = useKBScrollerForTextInput({ scrollViewNode: scrollRef, offsetPadding: 20 });
  const title = isEditing ? 'Edit Location' : 'Add New Location';
  // A new location for 'homeservice' gets "Add Location for Home Service" below the title "Add New
  // Location". When editing, or without a service type, the heading repeats the title.
  const heading = !isEditing && params.serviceType ? headings[params.serviceType] : title;

  // An invalid form only makes "Save Changes" look disabled: a press still has to reach `save`, so
  // that the patient sees which required fields are empty.
  const buttons = (
    <View onLayout={scroller.bottomNodeOnLayout}>
      <BottomButton
        secondaryTitle="Cancel"
        onPressSecondary={() => navigation.goBack()}
        primaryTitle="Save Changes"
        primaryDisabled={!isValid}
        enableFauxDisabled
        onPressPrimary={save}
      />
    </View>
  );
  // `PlainScreen` must not scroll, because the `ScrollView` inside it does. With
  // `keyboardShouldPersistTaps`, a button in the form reacts to the first tap while the keyboard
  // is open.
  return (
    <PlainScreen
      topBarType="default"
      disableScroll
      title={title}
      onPress={leave}
      ready={isReady}
      showLoading={isBusy}
      lastComponent={buttons}
    >
      <ScrollView
        ref={scrollRef}
        onLayout={scroller.scrollViewOnLayout}
        onScroll={scroller.onScroll}
        scrollEventThrottle={16}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
      >
        <Text role="heading" xClass="Title1">
          {heading}
        </Text>
        <FormComponent {...form} gap={10} />
        {isEditing && <DeleteEntryButton onPress={confirmAndRemove} />}
      </ScrollView>
    </PlainScreen>
  );
}

const DeleteEntryButton = ({ onPress }: { onPress: () => void }) => (
  <View style={styles.otherActions}>
    <Text xClass={['Label1', 'gray400']}>Other Actions</Text>
    <Button xClass="btn004CrimsonOutline" title="Remove Location" onPress={onPress} />
  </View>
);

const styles = StyleSheet.create({
  content: { gap: 20, padding: 20, paddingBottom: 88 },
  otherActions: { gap: 10, marginTop: 10 },
});
