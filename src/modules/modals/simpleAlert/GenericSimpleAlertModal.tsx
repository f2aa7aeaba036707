/*
 * Renders an alert whose texts and actions come from the modifier that `__modifierKey` selects.
 * `state` supplies the texts and the picture, and `modifier` decides what the buttons do. Both the
 * content and the main button wait for `state.ready`. The modifier also gets `navigateBack`, with
 * which an alert can hand its key to the screen that asked for a result.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { useModifier } from '@/core/modifiers/useModifier';
import type { ScreenProps } from '@/core/navigation/Route';
import { returnResult } from '@/core/navigation/returnResult';
import { BackButton } from '@/core/screen/BackButton';
import { Language } from '@/texts/Language';

import { contentDelay, LoadingPanel } from '../LoadingPanel';
import { ModalButtons } from '../ModalButtons';
import { ScreenName } from './constants';
import { Modifiers } from './modifiers';
import type { AlertMembers, AlertParams, AlertScreenMethods, AlertState } from './types';

/** An alert with one button. */
export function GenericSimpleAlertModal({ route: { params } }: ScreenProps<typeof ScreenName>) {
  // `screen` comes from the call of `useModifier` below, so this function mustn't run before that
  // call has returned.
  const navigateBack = (): void => {
    // If no result was returned, the alert closes itself here. Otherwise, nothing more is done,
    // because closing is left to `returnResult`.
    const hasReturned = returnResult(params, ScreenName, { value: params.__modifierKey });
    if (!hasReturned) screen.close();
  };
  const { screen, state, modifier } = useModifier<AlertParams, AlertState, AlertMembers, AlertScreenMethods>({
    table: Modifiers,
    key: params?.__modifierKey,
    params,
    initialState: {},
    delay: contentDelay,
    needsKey: true,
    // The alert's own texts (`defaultData`) replace the texts in the route params.
    getInitialState: (defaultData) => ({ ...params, ...defaultData }),
    screenMethods: { navigateBack },
  });
  // The default label replaces only an undefined title, so an empty string would leave the button
  // without a text.
  const { icon, title, subtitle, subtitleComponent, actionButtonTitle = Language.get('txt077') } = state;
  // The order matters, because the second default uses the first. An alert with only a
  // `backHandler` runs it for both the close button and the main button, and an alert with neither
  // simply closes.
  const { backHandler = () => screen.close(), onSimpleAlertAction = backHandler } = modifier;

  // An empty title also gives the label "Notice". In the conditions below, `!!` keeps an empty
  // string from ending up outside a `Text`, where React Native doesn't accept strings.
  return (
    <ModalWrapper label={title || 'Notice'} disableBackgroundExit={modifier.disableBackgroundExit}>
      <ModalPanel>
        {state.ready ? (
          <ScrollView bounces={false} style={styles.content}>
            {modifier.showCloseButton && (
              <View style={styles.closeButton}>
                <BackButton button="close" onPress={backHandler} />
              </View>
            )}
            {!!icon && <View style={styles.icon}>{icon}</View>}
            {!!title && (
              <Text role="heading" xClass="Title1">
                {title}
              </Text>
            )}
            {!!subtitle && (
              <Text xClass="Paragraph1" style={styles.subtitle}>
                {subtitle}
              </Text>
            )}
            {subtitleComponent}
          </ScrollView>
        ) : (
          <LoadingPanel height={160} />
        )}
        {state.ready && (
          <ModalButtons>
            <Button xClass="btn004Blue" title={actionButtonTitle} onPress={onSimpleAlertAction} />
          </ModalButtons>
        )}
      </ModalPanel>
    </ModalWrapper>
  );
}

/**
 * A `ScrollView` grows by default. `flexGrow: 0` keeps it only as high as its content, so a short
 * alert stays small.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 0 },
  closeButton: { alignItems: 'flex-end' },
  icon: { maxHeight: 180, marginBottom: 20, alignItems: 'center', justifyContent: 'center' },
  subtitle: { marginTop: 5 },
});
