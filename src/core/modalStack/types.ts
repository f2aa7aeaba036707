import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

// biome-ignore lint/suspicious/noExplicitAny: each modal knows the fields that its callers pass
type ModalFields = Record<string, any>;

type ModalOptions = ModalFields & {
  /** Called before the background or the back key closes the modal. */
  onModalClose?: () => void;
  /** Only the modal's own buttons close it. */
  disableBackgroundExit?: boolean;
};

export type ModalInput = { params?: ModalFields; options?: ModalOptions };

export type ModalContentProps = { index: number; modal: ModalContext };

export type ModalRendererProps = {
  index: number;
  /** Another modal lies below, which is to look farther away. */
  showScrim: boolean;
  isOpen: boolean;
  /** For a press beside the content. */
  onLeave: () => void;
  /** For when a closed modal is out of sight; until then it is drawn. */
  onGone: () => void;
};

/** A modal as its module defines it. */
export type ModalSettings = ModalInput & {
  name: string;
  component: ComponentType<ModalContentProps>;
  /** Tells two open modals of one name apart. */
  getId?: (input: ModalInput) => string | number | null | undefined;
  /** Where the content stands; centred by default. */
  containerProps?: StyleProp<ViewStyle>;
  /** Draws the modal in a way of its own; `useModal` gives it what there is to draw. */
  modalRenderer?: ComponentType<ModalRendererProps>;
};

export type ModalEntry = ModalSettings & {
  key: string;
  params: ModalFields;
  options: ModalOptions;
  /** Back to the field in which the person was writing. */
  giveFocusBack?: () => void;
};

export type ModalController = {
  /** Opens a modal; one that is open already comes to the top with the new parameters and options. */
  show: (modal: ModalSettings, input?: ModalInput) => void;
  push: (modal: ModalSettings, input?: ModalInput) => void;
  pop: (count?: number) => void;
  /** Closes the modal at a place in the stack, or the top one. */
  close: (place?: { index?: number }) => void;
  replace: (index: number, modal: ModalSettings) => void;
  updateOptions: (index: number, options: ModalOptions) => void;
  getStack: () => readonly ModalEntry[];
};

/** What the content of an open modal gets: its own parameters, and the ways to change or close it. */
export type ModalContext = {
  data: ModalEntry;
  params: ModalFields;
  options: ModalOptions;
  getStack: ModalController['getStack'];
  close: () => void;
  replace: (modal: ModalSettings) => void;
  updateOptions: (options: ModalOptions) => void;
};
