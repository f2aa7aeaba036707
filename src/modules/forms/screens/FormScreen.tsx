/*
 * Finds the form for the `formType` of the route and renders its current page inside a
 * `PlainScreen`, with a header button, an optional progress bar and the bottom buttons.
 * `FormScreen` picks the class and decides when the form restarts; `OpenForm` gets a controller
 * for that class and chooses between the page and an error message. The controller holds the state
 * that the components here read, and presses and data changes go back to it. The form can replace
 * many of the defaults, so the order in which props are spread decides which side wins.
 */
import { View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { toClassNames } from '@/components/classStyles';
import { Text } from '@/components/text/StyledText';
import { StepByStepProgress } from '@/components/widgets/StepByStepProgress';
import { useKeyboardShown } from '@/core/hooks/useKeyboardShown';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { store } from '@/core/store/store';
import { getValueByKey } from '@/core/values';

import { BaseForm, type FormClass } from '../BaseForm';
import { FormVersions } from '../constants';
import type { FormController } from '../controller/FormController';
import { LoadFailure } from '../controller/LoadFailure';
import { Styles, TextClasses } from '../controller/styles';
import type { Drafts } from '../drafts/drafts';
import { FormComponent } from '../FormComponent';
import { FormTypes } from '../formTypes';
import { getItemIDs } from '../grid/layout';
import { Form as FormActions } from '../slice';
import { useFormController } from './useFormController';

export function FormScreen({ route }: ScreenProps<'FormScreen'>) {
  const loadForm = getValueByKey(FormTypes, route.params?.formType);
  // If no form has this name, the empty `BaseForm` shows an error message.
  const Form = loadForm?.() ?? BaseForm;
  const params: Record<string, unknown> = { ...route.params };
  // With `restartParams` of `['orderid']` and an `orderid` of `a`, the key is `["a"]`. A form
  // without restart params has the constant key `[]`, so new route params never restart it.
  const restartParamValues = Form.restartParams.map((paramName) => params[paramName]);
  // The screen can get new route params while it is open, for example to rate another consultation. Then the key
  // changes, and the form restarts.
  return <OpenForm key={JSON.stringify(restartParamValues)} Form={Form} />;
}

/**
 * `Form` is the class, used for its static settings, while `currentForm` is the object that the
 * controller holds. The form is set up after a delay, so the first renders have to work without
 * its page.
 */
function OpenForm({ Form }: { Form: FormClass }) {
  const { controller, loadQuery } = useFormController(Form);
  const { state, page, formClass: currentForm } = controller;
  const isKeyboardOpen = useKeyboardShown();
  // There are two sources of failure: the query that loads the data, and an error that was put
  // into the state.
  const hasFailed = loadQuery.hasFailed || Boolean(state.errorObject);
  const hasButtons = state.ready && !hasFailed && state.showBottomButtons;
  // A page without items counts as nothing to show, so it leads to the error message even if
  // nothing has failed.
  const hasItems = getItemIDs(page?.order).length > 0;
  const canShowPage = hasItems && !hasFailed;
  const hasBackButton = currentForm.shouldScreenShowBackButton && state.currentStep > 0;
  // A handler of the form replaces the default completely: the controller isn't told about the
  // press, so such a handler has to do the closing or going back itself.
  const handleHeaderPress = () => {
    if (currentForm.screenBackHandler) currentForm.screenBackHandler();
    else controller.backHandler();
  };

  // The order of the props matters. The scroll `ref` follows the form's scroll props, so a form
  // can't detach the controller from the scroll view. `plainScreenProps` comes last, so a form can
  // override the props above it, including the title and the loading state.
  return (
    <PlainScreen
      pageKey={hasFailed ? 'problem' : state.currentStep}
      headType={hasBackButton ? 'chevron' : 'close'}
      onPress={handleHeaderPress}
      title={page?.pageName ?? state.title}
      activityLoaderCacheID={controller.props.route.params?._activityLoaderCacheID}
      scrollProps={{
        contentContainerStyle: Styles.scrollContainer,
        ...currentForm.plainScreenScrollProps,
        ref: controller.scroll.scrollRef,
      }}
      showLoading={state.showLoading}
      lastComponent={hasButtons && !isKeyboardOpen && <Buttons controller={controller} />}
      ready={state.ready || hasFailed}
      {...currentForm.plainScreenProps}
    >
      {canShowPage ? (
        <Page controller={controller} hasDraft={Form.cacheEnabled} />
      ) : (
        <ErrorMessage controller={controller} loadQuery={loadQuery} />
      )}
    </PlainScreen>
  );
}

/**
 * Defined outside the component, so `FormComponent` gets the same function on each render.
 */
const saveDrafts = (drafts: Drafts) => store.dispatch(FormActions.updateLastForm(drafts));

/**
 * The spreads come first, so a form can't override the data, refs and callbacks that connect
 * `FormComponent` to the controller. The gaps of a page win over those of the form. A form with
 * `cacheEnabled` off passes no `updateLastForm`, so its input isn't saved through this prop.
 */
function Page({ controller, hasDraft }: { controller: FormController; hasDraft: boolean }) {
  const { state, props, page, scroll, formClass: currentForm } = controller;
  return (
    <>
      {state.showSteps && (
        <View style={Styles.steps}>
          <StepByStepProgress steps={state.steps} currentStep={state.currentStep} />
        </View>
      )}
      <View style={Styles.form}>
        <FormComponent
          {...currentForm.formComponentProps}
          {...currentForm.gaps}
          {...page?.gaps}
          ref={controller._formRef}
          formName={props.route.params.formType}
          targetData="data"
          data={state.data}
          order={page?.order}
          sharedData={state.sharedData}
          previewMode={state.previewMode}
          tokenObject={props.tokenObject}
          formVersions={FormVersions}
          updateLastForm={hasDraft ? saveDrafts : undefined}
          onDataChange={controller.onDataChange}
          onFormValidityCheck={controller.onFormValidityCheck}
          invalidItemsReporting={scroll.invalidItemsReporting}
          positionRefCreator={scroll.positionRefCreator}
          scrollRef={scroll.scrollRef}
        />
      </View>
    </>
  );
}

/**
 * Tries three sources in order: the message of the form itself, a load failure with a retry
 * button, and the error in the state with a default text.
 */
function ErrorMessage({ controller, loadQuery }: ReturnType<typeof useFormController>) {
  const { state, formClass: currentForm } = controller;
  // This is called even if the load hasn't failed, so a form has to return something falsy when it
  // wants the standard messages.
  const customMessage = currentForm.errorRender?.(loadQuery.failure, loadQuery.refresh);
  if (customMessage) return <View style={Styles.error}>{customMessage}</View>;

  if (loadQuery.hasFailed) {
    const { loadErrorTitle: errorTitle = 'Unable to retrieve information' } = currentForm;
    return (
      <View style={Styles.error}>
        <LoadFailure title={errorTitle} onRetry={loadQuery.refresh} />
      </View>
    );
  }
  // The `||` below also replaces an empty title or message with the default text.
  const { messageTitle, message } = state.errorObject ?? {};
  return (
    <View style={Styles.error}>
      <Text role="heading" xClass={TextClasses.errorTitle}>
        {messageTitle || 'Bad Form'}
      </Text>
      <Text xClass={TextClasses.errorParagraph}>{message || 'Unable to present the target form'}</Text>
    </View>
  );
}

/**
 * A custom class wins over the disabled look, even if the page is invalid. Without one, an invalid
 * page gets `btn001Disabled` if the button stands alone and `btn002RightDisabled` if it has a
 * neighbour. `undefined` means that no special class is set.
 */
function getPrimaryButtonClass(state: FormController['state'], isOnlyButton: boolean) {
  const hasCustomClass = toClassNames(state.pBtn__class).length > 0;
  if (hasCustomClass) return state.pBtn__class;
  // The button only looks disabled. Pressing it shows the errors of the page.
  const looksDisabled = !state.isFormValid || state.pBtn__disabled;
  if (!looksDisabled) return undefined;
  return isOnlyButton ? 'btn001Disabled' : 'btn002RightDisabled';
}

function Buttons({ controller }: { controller: FormController }) {
  const { state } = controller;
  // The `??` below lets a form decide with `false` too: with `btn__onlyPrimary` set to `false`,
  // the first page also shows the secondary button.
  const isFirstPage = state.currentStep === 0;
  // By default, the secondary button opens the previous page, so the first page doesn't need this button.
  const isPrimaryOnlyButton = state.btn__onlyPrimary ?? isFirstPage;
  // The override of the form is evaluated on each render and spread last, so it can replace
  // titles, classes and press handlers.
  return (
    <BottomButton
      onlyPrimary={isPrimaryOnlyButton}
      primaryTitle={state.pBtn__title}
      primaryClass={getPrimaryButtonClass(state, isPrimaryOnlyButton)}
      onPressPrimary={controller.onPressPrimary}
      secondaryTitle={state.sBtn__title}
      secondaryClass={state.sBtn__class}
      secondaryDisabled={state.sBtn__disabled}
      onPressSecondary={controller.onPressSecondary}
      {...controller.formClass.bottomButtonOverride?.()}
    />
  );
}
