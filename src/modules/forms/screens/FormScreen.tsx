import { View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { classNames } from '@/components/classStyles';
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
import { leavesOf } from '../grid/order';
import type { FormHost } from '../host/FormHost';
import { LoadFailure } from '../host/LoadFailure';
import { Styles, TextClasses } from '../host/styles';
import { Form as FormActions } from '../slice';
import { useFormHost } from './useFormHost';

/** Runs the form that its route names. */
export function FormScreen({ route }: ScreenProps<'FormScreen'>) {
  const Form = getOwnEntry(FormTypes, route.params?.formType)?.() ?? BaseForm;
  const params: Record<string, unknown> = { ...route.params };
  return <OpenForm key={JSON.stringify(Form.subject.map((name) => params[name]))} Form={Form} />;
}

function OpenForm({ Form }: { Form: FormClass }) {
  const { host, loading } = useFormHost(Form);
  const { state, page, formClass: form } = host;
  const isKeyboardUp = useKeyboardShown();
  const hasFailed = loading.hasFailed || Boolean(state.errorObject);
  const hasButtons = state.ready && !hasFailed && state.showBottomButtons;
  const hasPage = !hasFailed && leavesOf(page?.order).length > 0;

  return (
    <PlainScreen
      pageKey={hasFailed ? 'problem' : state.currentStep}
      headType={form.shouldScreenShowBackButton && state.currentStep > 0 ? 'chevron' : 'close'}
      onPress={() => (form.screenBackHandler ? form.screenBackHandler() : host.backHandler())}
      title={page?.pageName ?? state.title}
      activityLoaderCacheID={host.props.route.params?._activityLoaderCacheID}
      scrollProps={{
        contentContainerStyle: Styles.scrollContainer,
        ...form.plainScreenScrollProps,
        ref: host.scroll.scrollRef,
      }}
      showLoading={state.showLoading}
      lastComponent={hasButtons && !isKeyboardUp && <Buttons host={host} />}
      ready={state.ready || hasFailed}
      {...form.plainScreenProps}
    >
      {hasPage ? <Page host={host} keepsDraft={Form.cacheEnabled} /> : <Problem host={host} loading={loading} />}
    </PlainScreen>
  );
}

const saveDrafts = (drafts: Drafts) => store.dispatch(FormActions.updateLastForm(drafts));

function Page({ host, keepsDraft }: { host: FormHost; keepsDraft: boolean }) {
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
          updateLastForm={keepsDraft ? saveDrafts : undefined}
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

function Problem({ host, loading }: ReturnType<typeof useFormHost>) {
  const { state, formClass: form } = host;
  const { messageTitle, message } = state.errorObject ?? {};
  const usual = loading.hasFailed ? (
    <LoadFailure title={form.loadFailure ?? 'Unable to retrieve information'} onRetry={loading.refresh} />
  ) : (
    <>
      <Text role="heading" xClass={TextClasses.errorTitle}>
        {messageTitle || 'Bad Form'}
      </Text>
      <Text xClass={TextClasses.errorParagraph}>{message || 'Unable to present the target form'}</Text>
    </>
  );
  return <View style={Styles.error}>{form.errorRender?.(loading.failure, loading.refresh) || usual}</View>;
}

function Buttons({ host }: { host: FormHost }) {
  const { state } = host;
  const onlyPrimary = state.btn__onlyPrimary ?? state.currentStep === 0;
  const dimmed = onlyPrimary ? 'btn001Disabled' : 'btn002RightDisabled';
  const usualLook = !state.isFormValid || state.pBtn__disabled ? dimmed : undefined;
  return (
    <BottomButton
      onlyPrimary={onlyPrimary}
      primaryTitle={state.pBtn__title}
      primaryClass={classNames(state.pBtn__class).length ? state.pBtn__class : usualLook}
      onPressPrimary={host.onPressPrimary}
      secondaryTitle={state.sBtn__title}
      secondaryClass={state.sBtn__class}
      secondaryDisabled={state.sBtn__disabled}
      onPressSecondary={host.onPressSecondary}
      {...host.formClass.bottomButtonOverride?.()}
    />
  );
}
