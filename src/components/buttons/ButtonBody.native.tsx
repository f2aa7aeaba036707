import type { ButtonBodyProps } from './ButtonBody.types';

/** On a phone a touchable's own hitSlop widens it. */
export const ButtonBody = ({ children }: ButtonBodyProps) => children;

export const useButtonRole = () => ({ role: 'button' }) as const;
