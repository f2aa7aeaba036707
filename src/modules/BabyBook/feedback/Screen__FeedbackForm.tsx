import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { type NativeScrollEvent, ScrollView, StyleSheet, View } from 'react-native';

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

const FeedbackIDs = { RadioYes: 'yes', RadioNo: 'no', RadioLater: 'no-but-planning-to' } as const;

const margin = 20;

const isAtEnd = ({ layoutMeasurement, contentOffset, contentSize }: NativeScrollEvent) =>
  layoutMeasurement.height + contentOffset.y + margin >= contentSize.height;

export const Screen__FeedbackForm = withBabyFromRoute(function Screen__FeedbackForm({
  route: { params },
}: ScreenProps<'profile/feedbackForm'>) {
  const navigation = useNavigation();
  const modals = useModalController();
  const { form, submit, isCovered } = useFeedbackForm(params?.source);
  // Nothing is sent before the parent has seen the last question.
  const [hasSeenEnd, setSeenEnd] = useState(false);

  function ask(primaryAction: () => void) {
    modals.push(exitConfirmationModal, { options: { primaryAction } });
    return true;
  }
  const askToLeave = () => void ask(navigation.goBack);
  useBackKey(askToLeave);
  useConfirmLeaveOnceSaved(isCovered, ask);

  function showEnd() {
    form.scrollRef.current?.scrollToEnd({ animated: true });
    setSeenEnd(true);
  }

  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      headType="chevron"
      title="Patient's Feedback"
      onPress={askToLeave}
      showLoading={isCovered}
      lastComponentFloating={false}
      lastComponent={
        <BottomButton
          onlyPrimary
          enableFauxDisabled
          primaryTitle="Submit"
          primaryDisabled={!hasSeenEnd}
          onPressPrimary={hasSeenEnd ? submit : showEnd}
        />
      }
    >
      <FormContextProvider formContext={form.contextFormData} formActions={form.formActions}>
        <ScrollView
          ref={form.scrollRef}
          keyboardShouldPersistTaps="handled"
          scrollEventThrottle={100}
          // A browser tells of no momentum.
          onScroll={({ nativeEvent }) => isAtEnd(nativeEvent) && setSeenEnd(true)}
          onMomentumScrollEnd={({ nativeEvent }) => setSeenEnd(isAtEnd(nativeEvent))}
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
          <OpenQuestion fieldName={FieldNames.fieldLikeMost} text="What do you like most about Baby Book?" />
          <OpenQuestion fieldName={FieldNames.fieldImprove} text="What could we improve on?" />
          <FieldCheckboxSingle
            fieldName={FieldNames.fieldContactMe}
            checkboxLabel="I may be contacted about this feedback"
          />
        </ScrollView>
      </FormContextProvider>
    </PlainScreen>
  );
});

const Question = ({ text, isRequired, children }: { text: string; isRequired?: boolean; children: ReactNode }) => (
  <View style={styles.question}>
    <Text xClass="Body2">
      {text}
      {isRequired && <Text xClass={['Body2', 'crimson']}> *</Text>}
    </Text>
    {children}
  </View>
);

const OpenQuestion = ({ fieldName, text }: { fieldName: string; text: string }) => (
  <Question text={text}>
    <FieldText
      multiline
      optional
      numberOfLines={4}
      fieldName={fieldName}
      aria-label={text}
      placeholder="Type here"
      textStyle={styles.answer}
    />
  </Question>
);

const styles = StyleSheet.create({
  form: { gap: 24, padding: margin },
  question: { gap: 10 },
  answer: { minHeight: 96, paddingVertical: 10, textAlignVertical: 'top' },
});
