import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';

const { LARGE, MEDIUM } = Theme.Spacing;

/** The buttons cover the bottom of the screen. This padding lets the patient scroll the last item above the buttons. */
const SPACE_FOR_BUTTONS = 88;

export const Styles = StyleSheet.create({
  scrollContainer: { flexGrow: 1 },
  steps: { width: '100%', paddingHorizontal: LARGE, paddingTop: MEDIUM },
  form: { flexGrow: 1, padding: LARGE, paddingBottom: SPACE_FOR_BUTTONS },
  error: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: MEDIUM, padding: LARGE },
});

export const TextClasses = {
  note: ['Body4', 'textCenter'],
  redNote: ['Body4', 'textCenter', 'crimson'],
  errorTitle: ['textCenter', '_headerBold'],
  errorParagraph: ['textCenter', 'labelColor'],
} as const;
