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

type NoParams = Record<string, never>;

export type ModalInput<Params = ModalFields> = { params?: Params; options?: ModalOptions };

export type ModalContentProps<Params = NoParams> = { index: number; modal: ModalContext<Params> };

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

/** A modal as its module defines it, with the parameters that it takes. */
export type ModalSettings<Params = NoParams> = ModalInput<Partial<Params>> & {
  name: string;
  component: ComponentType<ModalContentProps<Params>>;
  /** What a screen reader calls it; its first heading by default. */
  label?: string;
  /** Tells two open modals of one name apart. */
  getId?: (input: ModalInput<Params>) => string | number | null | undefined;
  /** Where the content stands; centred by default. */
  containerProps?: StyleProp<ViewStyle>;
  /** Draws the modal in a way of its own; `useModal` gives it what there is to draw, `Dialog` the focus. */
  modalRenderer?: ComponentType<ModalRendererProps>;
};

// biome-ignore lint/suspicious/noExplicitAny: the stack holds modals of every kind
export type AnyModal = ModalSettings<any>;

type Show = <Params>(modal: ModalSettings<Params>, input?: ModalInput<NoInfer<Params>>) => void;

export type ModalEntry = AnyModal & {
  key: string;
  params: ModalFields;
  options: ModalOptions;
  /** Back to the field in which the person was writing. */
  restoreFocus?: () => void;
};

export type ModalController = {
  /** Opens a modal; one that is open already comes to the top with the new parameters and options. */
  show: Show;
  push: Show;
  pop: (count?: number) => void;
  /** Closes the modal at a place in the stack, or the top one. */
  close: (place?: { index?: number }) => void;
  replace: (index: number, modal: AnyModal) => void;
  updateOptions: (index: number, options: ModalOptions) => void;
  getStack: () => readonly ModalEntry[];
};

/** What the content of an open modal gets: its own parameters, and the ways to change or close it. */
export type ModalContext<Params = ModalFields> = {
  data: ModalEntry;
  params: Params;
  options: ModalOptions;
  getStack: ModalController['getStack'];
  close: () => void;
  replace: (modal: AnyModal) => void;
  updateOptions: (options: ModalOptions) => void;
};
