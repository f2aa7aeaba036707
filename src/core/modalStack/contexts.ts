import { createContext, useContext } from 'react';

import type { ModalContext, ModalController } from './types';

export const ModalStack = createContext({} as ModalController);
export const Modal = createContext({} as ModalContext);

/** Opens and closes modals in the nearest stack above. */
export const useModalController = () => useContext(ModalStack);

/** The modal that the calling component is drawn in. */
export const useModal = () => useContext(Modal);
