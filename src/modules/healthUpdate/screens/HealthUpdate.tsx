import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Theme } from '@/components/theme/Theme';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import type { ScreenProps } from '@/core/navigation/Route';
import { useQuery } from '@/core/reading/useQuery';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { openQuestionnaire } from '../answers/openQuestionnaire';
import { QuestionnaireContext } from '../answers/useHealthForm';
import { ReasonStep } from './steps/Reason';
import { stepComponents } from './steps/stepComponents';
import { useHealthUpdate } from './useHealthUpdate';

const plainScreenProps = { title: 'Health Update', topBarType: 'default', disableScroll: true } as const;

/**
 * A questionnaire about a child, which the doctor sends before an appointment. After the parents have submitted their
 * answers, this screen shows them, but they can't be changed any more.
 */
export function HealthUpdate({ route }: ScreenProps<'profile/healthUpdate'>) {
  // A link to the open questionnaire changes the route params, but must not load the questionnaire again.
  const [initialParams] = useState(route.params);
  const isMounted = useIsMounted();
  // `openQuestionnaire` only saves the answers in the store if the screen is still open.
  const questionnaireQuery = useQuery(() => openQuestionnaire(initialParams, isMounted), [initialParams, isMounted]);
  const { value: questionnaire, isBusy, refresh } = questionnaireQuery;

  const isExpired = questionnaire === 'expired';
  if (!questionnaire || isExpired) {
    // While the questionnaire is loading, `ready` is false and hides these messages.
    return (
      <PlainScreen {...plainScreenProps} ready={!isBusy}>
        <View style={styles.problem}>
          {isExpired ? (
            <ProblemNote message="This health update has expired." />
          ) : (
            <ProblemNote message="Unable to fetch form answers. Please try again later." onRetry={refresh} />
          )}
        </View>
      </PlainScreen>
    );
  }
  return (
    <QuestionnaireContext value={questionnaire}>
      <QuestionnaireSteps source={initialParams.source} />
    </QuestionnaireContext>
  );
}

function QuestionnaireSteps({ source }: { source?: string }) {
  const { stepName, currentStep, stepCount, reasonStepProps, primaryButton, goBack, leave, isSaving } =
    useHealthUpdate(source);
  // `stepName` is undefined until the user has selected a reason.
  const isReasonStep = !stepName || stepName === 'reason';
  const Step = isReasonStep ? undefined : stepComponents[stepName];
  const buttons = (
    <BottomButton
      onlyPrimary={!Step}
      primaryTitle={primaryButton.title}
      primaryDisabled={primaryButton.disabled}
      onPressPrimary={primaryButton.onPress}
      secondaryTitle="Back"
      secondaryDisabled={isSaving}
      onPressSecondary={goBack}
    />
  );
  return (
    <PlainScreen
      {...plainScreenProps}
      ready
      pageKey={currentStep}
      onPress={leave}
      showLoading={isSaving}
      lastComponent={buttons}
      lastComponentFloating={false}
    >
      {Step && <HealthUpdateProgressBar currentStep={currentStep} stepCount={stepCount} />}
      {Step ? <Step /> : <ReasonStep {...reasonStepProps} />}
    </PlainScreen>
  );
}

function HealthUpdateProgressBar({ currentStep, stepCount }: { currentStep: number; stepCount: number }) {
  const progress = currentStep / stepCount;
  const [animatedProgress] = useState(() => new Animated.Value(progress));
  useEffect(() => {
    const animation = Animated.spring(animatedProgress, {
      toValue: progress,
      // With these values, the bar moves quickly and doesn't bounce.
      stiffness: 10000,
      damping: 1000,
      useNativeDriver: false,
    });
    animation.start();
    return () => animation.stop();
  }, [animatedProgress, progress]);

  const width = animatedProgress.interpolate({ inputRange: [0, 1], outputRange: ['0%', '100%'] });
  return (
    <View
      role="progressbar"
      aria-label="Steps done"
      aria-valuemin={0}
      aria-valuemax={stepCount}
      aria-valuenow={currentStep}
      style={styles.progressTrack}
    >
      <Animated.View style={[styles.progressBar, { width }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  problem: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 20 },
  progressTrack: { height: 10, backgroundColor: '#FAFAFA' },
  progressBar: { height: 10, backgroundColor: Theme.Colors.brand.purple },
});
