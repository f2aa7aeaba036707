import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

// biome-ignore lint/suspicious/noExplicitAny: each modal knows the fields that its callers pass
type ModalFields = Record<string, any>;

type ModalOptions = ModalFields & {
  /** Called when the patient closes the modal with the back key or with a press beside the content. */
  onModalClose?: () => void;
  /** Turns off closing with the back key and with a press beside the content. */
  disableBackgroundExit?: boolean;
};

type NoParams = Record<string, never>;

export type ModalInput<Params = ModalFields> = { params?: Params; options?: ModalOptions };

/** The props of a modal's `component`. */
export type ModalContentProps<Params = NoParams> = { index: number; modal: ModalContext<Params> };

export type ModalRendererProps = {
  index: number;
  /** Whether to darken the modals below this one. */
  showScrim: boolean;
  isOpen: boolean;
  /** Call this when the patient presses outside the content. */
  onDismiss: () => void;
  /** Call this when the closed modal has faded out. The modal is rendered until then. */
  onFadedOut: () => void;
};

/** The definition of a modal. Its `params` and `options` are default values. */
export type ModalSettings<Params = NoParams> = ModalInput<Partial<Params>> & {
  name: string;
  component: ComponentType<ModalContentProps<Params>>;
  /** The name for screen readers. By default, that is the first heading of the modal. */
  label?: string;
  /** Returns an id, so that the same modal can be open several times with different params. */
  getId?: (input: ModalInput<Params>) => string | number | null | undefined;
  /** The style of the container, which positions the content. By default, the content is centred. */
  containerProps?: StyleProp<ViewStyle>;
  /**
   * Replaces `ModalRenderer`. The replacement gets the modal from `useModal`, and should use `Dialog` to manage the
   * focus.
   */
  modalRenderer?: ComponentType<ModalRendererProps>;
};

// biome-ignore lint/suspicious/noExplicitAny: the stack contains modals with different params
export type AnyModal = ModalSettings<any>;

type Show = <Params>(modal: ModalSettings<Params>, input?: ModalInput<NoInfer<Params>>) => void;

export type OpenModal = AnyModal & {
  key: string;
  params: ModalFields;
  options: ModalOptions;
  /** Moves the focus back to the element that had the focus when the modal opened. */
  restoreFocus?: () => void;
};

export type ModalController = {
  /** Opens a modal. If it is already open, it moves to the top and gets the new params and options. */
  show: Show;
  push: Show;
  /** Closes the given number of modals, from the top. */
  pop: (count?: number) => void;
  /** Closes the modal with the given index in the stack. By default, closes the top modal. */
  close: (position?: { index?: number }) => void;
  replace: (index: number, modal: AnyModal) => void;
  updateOptions: (index: number, options: ModalOptions) => void;
  getStack: () => readonly OpenModal[];
};

/** The result of `useModal`. */
export type ModalContext<Params = ModalFields> = {
  data: OpenModal;
  params: Params;
  options: ModalOptions;
  getStack: ModalController['getStack'];
  close: () => void;
  replace: (modal: AnyModal) => void;
  updateOptions: (options: ModalOptions) => void;
};
