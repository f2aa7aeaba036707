import { createContext, useContext } from 'react';

import type { ModalContext, ModalController } from './types';

export const ModalStack = createContext({} as ModalController);
export const Modal = createContext({} as ModalContext);

/** Returns the functions that open and close modals in the nearest `ModalStackProvider`. */
export const useModalController = () => useContext(ModalStack);

/** Returns the modal that contains the component, with its params and the functions that change or close it. */
export const useModal = () => useContext(Modal);
