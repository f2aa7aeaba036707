import ThumbDown from '@tabler/icons/outline/thumb-down.svg';
import ThumbUp from '@tabler/icons/outline/thumb-up.svg';
import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseContentV3 } from '@/components/modal/modalStyles';
import { Headings } from '@/components/text/Headings';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import type { ScreenProps } from '@/core/navigation/Route';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { showSuccess } from '@/core/snackbar/showMessage';
import { FormComponent } from '@/modules/forms/FormComponent';
import type { TextItem } from '@/modules/forms/items/text';
import { useFormItems } from '@/modules/forms/useFormItems';

import { SearchBotService } from '../../service';
import { showErrorSnackbar } from '../../showErrorSnackbar';

const positiveDesign = {
  heading: 'Awesome!',
  subheading:
    'We’re glad to hear that the recommendations have helped you!\n\nIf you have any suggestions, feedback, or concerns, feel free to write it in the box below:',
  color: '#2B91F0',
  Thumb: ThumbUp,
};
const negativeDesign = {
  heading: 'We apologize for the unsatisfactory results',
  subheading: 'We would like to know more about what happened, and how we could improve the service ',
  color: '#D1843D',
  Thumb: ThumbDown,
};

const createRemarksItems = (): TextItem[] => [
  {
    id: 'Remarks',
    type: 'text',
    value: '',
    optional: true,
    allowImmediateSync: true,
    showLabelArea: false,
    fieldProps: { multiline: true, autoFocus: true, 'aria-label': 'Remarks', style: { minHeight: 80 } },
  },
];

/** Both buttons send the rating, even "No, thanks". */
export function Modal__SpecializationBotFeedback({ route }: ScreenProps<'Modal__SpecializationBotFeedback'>) {
  const { sessionID, isHelpful, primaryButtonStyle, secondaryButtonStyle } = route.params;
  const { heading, subheading, color, Thumb } = isHelpful ? positiveDesign : negativeDesign;
  const ownScreen = useScreenActions();
  const form = useFormItems(createRemarksItems);
  const remarks = String(form.items.Remarks?.value ?? '');
  // The back key doesn't close this modal.
  useBackKey(() => {});

  const sendFeedback = () =>
    SearchBotService.sendFeedback(sessionID, { helpful: isHelpful, recommendationfeedback: remarks });
  const [submit, isSubmitting] = useAsyncAction(() =>
    sendFeedback().then(
      () => {
        showSuccess('Successfully submitted.', { fallbackToRoot: true });
        ownScreen.close();
      },
      () => showErrorSnackbar('Sorry, please try again.'),
    ),
  );
  usePreventLeaving(isSubmitting);

  // If the route params change to a new session while the modal is open, send the rating of the new session
  // immediately.
  const previousSessionRef = useRef(sessionID);
  const sendFeedbackSilently = useEffectEvent(() => sendFeedback().catch(() => {}));
  useEffect(() => {
    const hasSessionChanged = previousSessionRef.current !== sessionID;
    previousSessionRef.current = sessionID;
    if (hasSessionChanged) void sendFeedbackSilently();
  }, [sessionID]);

  return (
    <ModalWrapper label={heading}>
      <ModalPanel style={styles.panel}>
        {isSubmitting ? (
          <View style={styles.loading}>
            <ActivityIndicator />
          </View>
        ) : (
          <View style={styles.content}>
            <View aria-hidden style={[styles.circle, { borderColor: color }]}>
              <Thumb width={38} height={38} color={color} fill={color} />
            </View>
            {/* With an open keyboard, a small phone has no space for the whole text, so it can scroll. */}
            <ScrollView style={styles.texts} keyboardShouldPersistTaps="handled">
              <Headings
                heading={heading}
                subheading={subheading}
                subheadingTextProps={{ xClass: ['Body1', 'gray400'] }}
              />
            </ScrollView>
            <FormComponent {...form.props} />
            <View style={styles.buttons}>
              <Button
                xClass="btn004Unselected"
                title="No, thanks"
                onPress={submit}
                style={[styles.button, secondaryButtonStyle]}
              />
              <Button
                xClass={remarks ? 'btn004Blue' : 'btn004BlueDisabled'}
                title="Send"
                disabled={!remarks}
                onPress={submit}
                style={[styles.button, primaryButtonStyle]}
              />
            </View>
          </View>
        )}
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  // Space for the thumb icon, which extends beyond the top of the panel.
  panel: { ...modalContainerBaseContentV3, flexShrink: 1, marginTop: 20 },
  loading: { height: 150, alignItems: 'center', justifyContent: 'center' },
  content: { flexShrink: 1, gap: 14 },
  texts: { flexGrow: 0 },
  circle: {
    width: 75,
    height: 75,
    marginTop: -58,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 38,
    borderWidth: 3,
    backgroundColor: 'white',
  },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
