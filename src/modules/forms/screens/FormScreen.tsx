import { View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { toClassNames } from '@/components/classStyles';
import { Text } from '@/components/text/StyledText';
import { StepByStepProgress } from '@/components/widgets/StepByStepProgress';
import { useKeyboardShown } from '@/core/hooks/useKeyboardShown';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { store } from '@/core/store/store';
import { getOwnEntry } from '@/core/values';

import { BaseForm, type FormClass } from '../BaseForm';
import { FormVersions } from '../constants';
import type { Drafts } from '../drafts/drafts';
import { FormComponent } from '../FormComponent';
import { FormTypes } from '../formTypes';
import { getLayoutIDs } from '../grid/layout';
import type { FormHost } from '../host/FormHost';
import { LoadFailure } from '../host/LoadFailure';
import { Styles, TextClasses } from '../host/styles';
import { Form as FormActions } from '../slice';
import { useFormHost } from './useFormHost';

/** Shows the form with the name in the route param `formType`. */
export function FormScreen({ route }: ScreenProps<'FormScreen'>) {
  const loadForm = getOwnEntry(FormTypes, route.params?.formType);
  const Form = loadForm?.() ?? BaseForm;
  const params: Record<string, unknown> = { ...route.params };
  const subject = Form.subject.map((paramName) => params[paramName]);
  // The key restarts the form when the same screen is opened for another subject.
  return <OpenForm key={JSON.stringify(subject)} Form={Form} />;
}

function OpenForm({ Form }: { Form: FormClass }) {
  const { host, loadQuery } = useFormHost(Form);
  const { state, page, formClass: form } = host;
  const isKeyboardOpen = useKeyboardShown();
  const hasFailed = loadQuery.hasFailed || Boolean(state.errorObject);
  const hasButtons = state.ready && !hasFailed && state.showBottomButtons;
  const hasPage = !hasFailed && getLayoutIDs(page?.order).length > 0;
  const hasBackButton = form.shouldScreenShowBackButton && state.currentStep > 0;
  const handleHeaderPress = () => {
    if (form.screenBackHandler) form.screenBackHandler();
    else host.backHandler();
  };

  return (
    <PlainScreen
      pageKey={hasFailed ? 'problem' : state.currentStep}
      headType={hasBackButton ? 'chevron' : 'close'}
      onPress={handleHeaderPress}
      title={page?.pageName ?? state.title}
      activityLoaderCacheID={host.props.route.params?._activityLoaderCacheID}
      scrollProps={{
        contentContainerStyle: Styles.scrollContainer,
        ...form.plainScreenScrollProps,
        ref: host.scroll.scrollRef,
      }}
      showLoading={state.showLoading}
      lastComponent={hasButtons && !isKeyboardOpen && <Buttons host={host} />}
      ready={state.ready || hasFailed}
      {...form.plainScreenProps}
    >
      {hasPage ? <Page host={host} hasDraft={Form.cacheEnabled} /> : <ErrorMessage host={host} loadQuery={loadQuery} />}
    </PlainScreen>
  );
}

const saveDrafts = (drafts: Drafts) => store.dispatch(FormActions.updateLastForm(drafts));

function Page({ host, hasDraft }: { host: FormHost; hasDraft: boolean }) {
  const { state, props, page, scroll, formClass: form } = host;
  return (
    <>
      {state.showSteps && (
        <View style={Styles.steps}>
          <StepByStepProgress steps={state.steps} currentStep={state.currentStep} />
        </View>
      )}
      <View style={Styles.form}>
        <FormComponent
          {...form.formComponentProps}
          {...form.gaps}
          {...page?.gaps}
          ref={host._formRef}
          formName={props.route.params.formType}
          targetData="data"
          data={state.data}
          order={page?.order}
          sharedData={state.sharedData}
          previewMode={state.previewMode}
          tokenObject={props.tokenObject}
          formVersions={FormVersions}
          updateLastForm={hasDraft ? saveDrafts : undefined}
          onDataChange={host.onDataChange}
          onFormValidityCheck={host.onFormValidityCheck}
          invalidItemsReporting={scroll.invalidItemsReporting}
          positionRefCreator={scroll.positionRefCreator}
          scrollRef={scroll.scrollRef}
        />
      </View>
    </>
  );
}

/** Replaces a form whose data could not be fetched, that has reported an error, or that doesn't exist. */
function ErrorMessage({ host, loadQuery }: ReturnType<typeof useFormHost>) {
  const { state, formClass: form } = host;
  const { messageTitle, message } = state.errorObject ?? {};
  const defaultMessage = loadQuery.hasFailed ? (
    <LoadFailure title={form.loadFailure ?? 'Unable to retrieve information'} onRetry={loadQuery.refresh} />
  ) : (
    <>
      <Text role="heading" xClass={TextClasses.errorTitle}>
        {messageTitle || 'Bad Form'}
      </Text>
      <Text xClass={TextClasses.errorParagraph}>{message || 'Unable to present the target form'}</Text>
    </>
  );
  const customMessage = form.errorRender?.(loadQuery.failure, loadQuery.refresh);
  return <View style={Styles.error}>{customMessage || defaultMessage}</View>;
}

function Buttons({ host }: { host: FormHost }) {
  const { state } = host;
  const onlyPrimary = state.btn__onlyPrimary ?? state.currentStep === 0;
  const disabledClass = onlyPrimary ? 'btn001Disabled' : 'btn002RightDisabled';
  const looksDisabled = !state.isFormValid || state.pBtn__disabled;
  const defaultClass = looksDisabled ? disabledClass : undefined;
  const hasCustomClass = toClassNames(state.pBtn__class).length > 0;
  return (
    <BottomButton
      onlyPrimary={onlyPrimary}
      primaryTitle={state.pBtn__title}
      primaryClass={hasCustomClass ? state.pBtn__class : defaultClass}
      onPressPrimary={host.onPressPrimary}
      secondaryTitle={state.sBtn__title}
      secondaryClass={state.sBtn__class}
      secondaryDisabled={state.sBtn__disabled}
      onPressSecondary={host.onPressSecondary}
      {...host.formClass.bottomButtonOverride?.()}
    />
  );
}
