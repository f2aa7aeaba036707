/*
 * Holds the shared box styles of modals. Each variant spreads a simpler one and overrides parts of
 * it, so a change to `modalContainerBase` reaches all containers here.
 */
import type { ViewStyle } from 'react-native';

import { Theme } from '../theme/Theme';

const ModalBorderRadius = 15;
export const ModalBorderRadiusV3 = 10;

const centredContent = { alignItems: 'center', justifyContent: 'center' } satisfies ViewStyle;

const modalContainerBase = {
  backgroundColor: Theme.Colors.brand.white,
  borderRadius: ModalBorderRadius,
  width: '100%',
  maxWidth: 480,
} satisfies ViewStyle;

/**
 * The later `borderRadius` wins, so the corners have a radius of 10 instead of 15.
 */
export const modalContainerBaseV3 = { ...modalContainerBase, borderRadius: ModalBorderRadiusV3 };
const modalContainerBaseContent = { ...modalContainerBase, ...centredContent, padding: 20 };
/**
 * Unlike `modalContainerBaseContent`, this doesn't centre its children.
 */
export const modalContainerBaseContentV3 = { ...modalContainerBaseV3, padding: 20 };

/**
 * The sheet touches the bottom edge, so only its top corners keep the radius of 15.
 */
export const modalBottomContainer = {
  ...modalContainerBase,
  position: 'absolute',
  bottom: 0,
  left: 0,
  right: 0,
  borderBottomLeftRadius: 0,
  borderBottomRightRadius: 0,
} satisfies ViewStyle;

/**
 * `modalBottomContainerContent` spreads the bottom container last, which adds the position and
 * square corners but keeps the centring and padding.
 */
export const Styles = {
  screen: { flex: 1, ...centredContent, padding: 20 },
  flexRow: { flexDirection: 'row' },
  scrollContentContainer: { flexGrow: 1, ...centredContent, padding: 20, width: '100%' },
  modalContainer: modalContainerBase,
  modalContainerContent: modalContainerBaseContent,
  modalBottomContainer,
  modalBottomContainerContent: { ...modalContainerBaseContent, ...modalBottomContainer },
  ModalTextContainer: { ...centredContent, marginBottom: 15, marginHorizontal: 20 },
  ButtonStyle: { width: 260, alignSelf: 'center' },
  ActionContainer: { flexDirection: 'row', paddingTop: 20, width: '100%', justifyContent: 'center' },
  PrimaryButtonStyle: { marginStart: 10 },
} satisfies Record<string, ViewStyle>;
