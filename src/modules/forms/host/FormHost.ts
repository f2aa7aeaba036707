import { createRef } from 'react';

import { navigationRef } from '@/core/navigation/references';
import { returnTo } from '@/core/navigation/returnTo';
import { hideMessage } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { Language } from '@/texts/Language';

import { BaseForm, type FormClass } from '../BaseForm';
import { ButtonStrings, FormVersions, LogEventNames } from '../constants';
import { restoreDraft } from '../drafts/drafts';
import type { FormHandle } from '../engine/types';
import { leavesOf } from '../grid/order';
import type { FormItems } from '../types';
import { defaultButtonSetup } from './buttons';
import { createPageScroll } from './createPageScroll';
import { formAnalytics, type LogData } from './formAnalytics';
import { HostStore } from './HostStore';
import type { ExitQuestion, FormKind, HostProps, HostState } from './types';

const firstState: HostState = {
  ready: false,
  title: '',
  steps: [],
  currentStep: 0,
  data: {},
  sharedData: undefined,
  showSteps: true,
  showBottomButtons: true,
  showLoading: false,
  submitting: false,
  previewMode: false,
  errorObject: null,
  pBtn__title: ButtonStrings.continue,
  sBtn__title: ButtonStrings.back,
};

/** The screen as its form sees it: state, moves between pages, submitting and leaving. */
export class FormHost<Kind extends FormKind = FormKind> extends HostStore<HostState<Kind>, HostProps<Kind>> {
  /** A form without pages until the real one is set up. */
  formClass: BaseForm<Kind> = new BaseForm(this);
  /** The engine of the page that is shown. */
  readonly _formRef = createRef<FormHandle>();
  readonly scroll = createPageScroll();

  private readonly analytics = formAnalytics(this.props.route.params?.formType, () => this.page);
  /** What the form was last told of. */
  private told = { props: this.props, state: this.state };

  constructor(props: HostProps<Kind>) {
    super(firstState as HostState<Kind>, props);
  }

  get page() {
    return this.state.steps[this.state.currentStep];
  }

  /** Logs "FS_", the form's and the page's name, and the suffix. */
  triggerLogEvent = this.analytics.event;
  defaultButtonSetup = defaultButtonSetup;
  scrollToTop = this.scroll.toTop;

  /** Checks the page. A valid one goes on; an invalid one shows the first thing that is missing. */
  onPressPrimary = () => {
    const form = this._formRef.current;
    if (!form) return;
    if (!form.validateTargetData()) return this.scroll.toFirstInvalid();
    this.analytics.click(this.state.pBtn__analytics);
    if (this.formClass.onPressPrimary) this.formClass.onPressPrimary(this);
    else this.onPressDefaults.primary();
  };

  onPressSecondary = () => {
    this.analytics.click(this.state.sBtn__analytics);
    if (this.formClass.onPressSecondary) this.formClass.onPressSecondary(this);
    else this.onPressDefaults.secondary();
  };

  onPressDefaults = {
    /** The next page, or the submit on the last. The data go with the click and with the next page's view. */
    primary: (logData: LogData = {}) => {
      const { currentStep, steps, pBtn__analytics } = this.state;
      this.analytics.keepForNextView(logData);
      this.analytics.click(pBtn__analytics, logData);
      if (currentStep < steps.length - 1) this.goToStep(currentStep + 1);
      else this.submitForm();
    },
    secondary: () => {
      const { currentStep, sBtn__analytics } = this.state;
      this.analytics.click(sBtn__analytics);
      if (currentStep !== 0) this.goToStep(Math.max(0, currentStep - 1));
    },
  };

  /** Shows a page from its top, with its buttons. */
  goToStep = (currentStep: number) =>
    this.setState(this.withButtons({ ...this.state, currentStep, isFormValid: false }), this.scrollToTop);

  /** Counts once, until the form sets `submitting` back. */
  submitForm = (extra: Record<string, unknown> = {}) => {
    if (this.state.submitting) return;
    hideMessage();
    this.setState({ submitting: true }, () => {
      if (this.formClass.submitForm) this.formClass.submitForm(this, extra);
      else this.triggerLogEvent(LogEventNames.NoSubmitFunc, { token: this.props.tokenObject?.token });
    });
  };

  /** Leaves, after a question where something would be lost. */
  backHandler = () => {
    if (!this.askToLeave()) this.props.navigation.goBack();
  };

  /** False where nothing would be lost. After a yes the form closes, and `goOn` follows. */
  askToLeave = (goOn?: () => void): boolean => {
    const { navigation, route } = this.props;
    // A form that hasn't begun, or has given way to an error, holds nothing that could be lost.
    const asks =
      this.state.ready &&
      !this.state.errorObject &&
      (this.formClass.shouldShowExitModal?.() ?? (this.state.currentStep > 0 || this.isPageBegun()));
    if (!asks) return false;
    const usual: ExitQuestion = {
      heading: Language.get('txt127'),
      // What was being sent may have closed the form meanwhile.
      PrimaryAction: () => returnTo(route) || navigationRef.goBack(),
      SecondaryAction: this.exitModalSecondaryAction,
    };
    const question = { ...usual, ...this.formClass.exitModalConfiguration?.(usual) };
    const exit = () => {
      question.SecondaryAction?.();
      goOn?.();
    };
    navigation.navigate('Modal__Confirmation', { ...question, SecondaryAction: exit });
    return true;
  };

  /** Closes the form with all that lies over it. */
  exitModalSecondaryAction = () => {
    if (returnTo(this.props.route)) this.props.navigation.goBack();
  };

  onDataChange = (_targetData: string, changed: FormItems) =>
    this.setState(({ data }) => ({ data: { ...(data as FormItems), ...changed } as typeof data }));

  onFormValidityCheck = (validity: Record<string, boolean>) => this.setState({ isFormValid: validity.data });

  /** Builds the form, and takes its first state with the draft in it. */
  screenSetup(Form: FormClass) {
    const form = new Form(this) as BaseForm<Kind>;
    this.formClass = form;
    const state = { ...this.state, ready: !form.load, ...form.getState?.(this.state, this.props) };
    if (Form.cacheEnabled) {
      const { route, tokenObject } = this.props;
      const owner = { formName: route.params.formType, formVersions: FormVersions, token: tokenObject?.token };
      const drafts = store.getState().Form.lastForm;
      state.data = restoreDraft(state.data as FormItems, drafts, owner, form.storeValueHandler) as typeof state.data;
    }
    this.setState(this.withButtons(state), () => form.componentDidMount?.(this));
  }

  /** The screen calls this whenever it was drawn. */
  wasDrawn(drawnChanges: number) {
    const due = this.takeDue(drawnChanges);
    const { props, state, told } = this;
    this.told = { props, state };

    const differs = (name: keyof HostState) => state[name] !== told.state[name];
    const isNewPage = differs('ready') || differs('currentStep') || differs('steps');
    if (isNewPage) this.analytics.view();
    if (isNewPage || differs('sharedData')) this._formRef.current?.formValidityChecker();
    if (state !== told.state || props !== told.props) this.formClass.componentDidUpdate?.(this, told.props, told.state);
    for (const task of due) task();
  }

  close() {
    this._mounted = false;
    this.scroll.stop();
    this.formClass.componentWillUnmount?.(this);
  }

  private withButtons(state: HostState<Kind>): HostState<Kind> {
    const own = this.formClass.buttonSetup?.(state, this.props, defaultButtonSetup);
    return { ...state, ...(own ?? defaultButtonSetup(state)) };
  }

  private isPageBegun() {
    this._formRef.current?.writePending();
    const data = this.state.data as FormItems;
    return leavesOf(this.page?.order).some((id) => hasValue(data[id]?.value));
  }
}

/** Lists and records count only when something in them does. */
const hasValue = (value: unknown): boolean =>
  value && typeof value === 'object' ? Object.values(value).some(hasValue) : Boolean(value);
