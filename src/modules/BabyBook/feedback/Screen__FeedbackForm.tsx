/*
 * Collects a parent's feedback: a score, a question about the doctor, two optional texts and the
 * consent to be contacted. The values live in the form from `useFeedbackForm`, which the fields
 * reach through the form context. "Submit" scrolls down until the end has been reached, and sends
 * the form only after that. Leaving goes through a modal that receives the leaving action and runs
 * it if the user confirms.
 */
import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Text } from '@/components/text/StyledText';
import { RequiredFieldsNote } from '@/components/widgets/RequiredFieldsNote';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useModalController } from '@/core/modalStack/contexts';
import type { ScreenProps } from '@/core/navigation/Route';
import { useConfirmLeaveOnceSaved } from '@/core/navigation/useConfirmLeaveOnceSaved';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { identity } from '@/modules/forms/fieldKit/comparisons';
import { FormContextProvider } from '@/modules/forms/fieldKit/contexts';
import { FieldCheckboxSingle } from '@/modules/forms/fieldKit/FieldCheckbox';
import { FieldRadioGroup, RadioItem } from '@/modules/forms/fieldKit/FieldRadioGroup';
import { FieldText } from '@/modules/forms/fieldKit/FieldText';

import { withBabyFromRoute } from '../withBabyFromRoute';
import { exitConfirmationModal } from './FeedbackExitConfirmation';
import { FeedbackScoreSelector } from './FeedbackScoreSelector';
import { FieldNames, useFeedbackForm } from './useFeedbackForm';

/**
 * These ids are sent as the answer, not the labels, so a change here changes what the server
 * receives.
 */
const FeedbackIDs = { RadioYes: 'yes', RadioNo: 'no', RadioLater: 'no-but-planning-to' } as const;

/**
 * Also the tolerance in `isScrolledToEnd`, so the two stay equal when the padding changes.
 */
const formPadding = 20;

/**
 * The end counts as reached when at most the bottom padding is still hidden. With a visible height
 * of 600 and content of 1000, an offset of 380 is enough, as 600 + 380 + 20 = 1000. Content that
 * fits the view passes at offset 0.
 */
const isScrolledToEnd = ({ layoutMeasurement, contentOffset, contentSize }: NativeScrollEvent) =>
  layoutMeasurement.height + contentOffset.y + formPadding >= contentSize.height;

export const Screen__FeedbackForm = withBabyFromRoute(function Screen__FeedbackForm({
  route: { params },
}: ScreenProps<'profile/feedbackForm'>) {
  const navigation = useNavigation();
  const modals = useModalController();
  const { form, submit, isLoadingScreenVisible } = useFeedbackForm(params?.source);
  // The user can only submit the form after the last question has been visible.
  const [hasReachedEnd, setHasReachedEnd] = useState(false);

  /** Returns true to block the navigation. If the user confirms, the modal calls `leaveScreen`. */
  function confirmExit(leaveScreen: () => void) {
    modals.push(exitConfirmationModal, { options: { primaryAction: leaveScreen } });
    return true;
  }
  // The top bar and the back key share this handler. It can ignore the returned `true`, because no
  // navigation has begun at this point: `goBack` runs only after the user confirms. The hook below
  // passes its own `leaveScreen` to `confirmExit` instead.
  const handleBack = () => void confirmExit(navigation.goBack);
  useBackKey(handleBack);
  useConfirmLeaveOnceSaved(isLoadingScreenVisible, confirmExit);

  // Sets the flag itself rather than waiting for a scroll event. If the whole form fits on the
  // screen, nothing scrolls and no event may come, yet the next press must submit.
  function scrollToEnd() {
    form.scrollRef.current?.scrollToEnd({ animated: true });
    setHasReachedEnd(true);
  }

  // Scroll events also report the positions on the way, so those before the end are ignored here.
  function handleScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    if (isScrolledToEnd(nativeEvent)) setHasReachedEnd(true);
  }

  // Before the end is reached, the button looks disabled but must still react, because its press
  // is what scrolls down. The score selector doesn't use the form context, so its callback writes
  // the value into the form and marks it as valid. A `feedbackValue` from the route takes the same
  // path: the selector reports it after the first render, so a parent who arrives with a score
  // needn't choose it again.
  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      headType="chevron"
      title="Patient's Feedback"
      onPress={handleBack}
      showLoading={isLoadingScreenVisible}
      lastComponentFloating={false}
      lastComponent={
        <BottomButton
          onlyPrimary
          enableFauxDisabled
          primaryTitle="Submit"
          primaryDisabled={!hasReachedEnd}
          onPressPrimary={hasReachedEnd ? submit : scrollToEnd}
        />
      }
    >
      <FormContextProvider formContext={form.contextFormData} formActions={form.formActions}>
        <ScrollView
          ref={form.scrollRef}
          keyboardShouldPersistTaps="handled"
          scrollEventThrottle={100}
          // Browsers send no `onMomentumScrollEnd` events, so `onScroll` checks the position too.
          onScroll={handleScroll}
          onMomentumScrollEnd={({ nativeEvent }) => setHasReachedEnd(isScrolledToEnd(nativeEvent))}
          contentContainerStyle={styles.form}
        >
          <RequiredFieldsNote />
          <Question isRequired text="How likely are you to recommend Baby Book to other parents?">
            <FeedbackScoreSelector
              selectedValue={params?.feedbackValue}
              onOptionPressed={(value) => form.formActions.setFormField(FieldNames.fieldScore, { value, valid: true })}
            />
          </Question>
          <Question isRequired text="Have you mentioned Baby Book to your child's doctor?">
            <FieldRadioGroup fieldName={FieldNames.fieldMentionDoctor} comparisonLogic={identity}>
              <RadioItem item={FeedbackIDs.RadioYes} label="Yes" />
              <RadioItem item={FeedbackIDs.RadioNo} label="No" />
              <RadioItem item={FeedbackIDs.RadioLater} label="Not yet, but I plan to" />
            </FieldRadioGroup>
          </Question>
          <TextQuestion fieldName={FieldNames.fieldLikeMost} text="What do you like most about Baby Book?" />
          <TextQuestion fieldName={FieldNames.fieldImprove} text="What could we improve on?" />
          <FieldCheckboxSingle
            fieldName={FieldNames.fieldContactMe}
            checkboxLabel="I may be contacted about this feedback"
          />
        </ScrollView>
      </FormContextProvider>
    </PlainScreen>
  );
});

/**
 * `isRequired` only draws the star and validates nothing, so it has to agree with the rules of the
 * form.
 */
const Question = ({ text, isRequired, children }: { text: string; isRequired?: boolean; children: ReactNode }) => (
  <View style={styles.question}>
    <Text xClass="Body2">
      {text}
      {isRequired && <Text xClass={['Body2', 'crimson']}> *</Text>}
    </Text>
    {children}
  </View>
);

/**
 * The question is also the field's `aria-label`, since the visible text isn't linked to the input.
 * The test finds the field by it. `optional` lets the field stay empty, and accordingly the
 * question gets no star.
 */
const TextQuestion = ({ fieldName, text }: { fieldName: string; text: string }) => (
  <Question text={text}>
    <FieldText
      multiline
      optional
      numberOfLines={4}
      fieldName={fieldName}
      aria-label={text}
      placeholder="Type here"
      textStyle={styles.textField}
    />
  </Question>
);

/**
 * On Android, a multiline field centers its text vertically unless `textAlignVertical` puts it at
 * the top.
 */
const styles = StyleSheet.create({
  form: { gap: 24, padding: formPadding },
  question: { gap: 10 },
  textField: { minHeight: 96, paddingVertical: 10, textAlignVertical: 'top' },
});
