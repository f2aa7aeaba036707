/*
 * Sets the form screen's fixed layout, with theme spacing, and the text class lists that
 * components such as `LoadFailure` pass as `xClass`.
 */
import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';

const { LARGE, MEDIUM } = Theme.Spacing;

/**
 * In `form`, `paddingBottom` overrides `padding` for that one side.
 */
export const Styles = StyleSheet.create({
  scrollContainer: { flexGrow: 1 },
  steps: { width: '100%', paddingHorizontal: LARGE, paddingTop: MEDIUM },
  /** Its end clears the buttons that float over it. */
  form: { flexGrow: 1, padding: LARGE, paddingBottom: 88 },
  error: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: MEDIUM, padding: LARGE },
});

/**
 * `as const` keeps each class name a literal type.
 */
export const TextClasses = {
  note: ['Body4', 'textCenter'],
  redNote: ['Body4', 'textCenter', 'crimson'],
  errorTitle: ['textCenter', '_headerBold'],
  errorParagraph: ['textCenter', 'labelColor'],
} as const;
