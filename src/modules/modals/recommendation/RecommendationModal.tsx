/*
 * Shows a recommendation panel whose texts and actions come from the modifier that the route param
 * `__modifierKey` selects. `useModifier` combines the modifier's defaults with the route params
 * into `state`, and the share data in it goes to both the app buttons and the copy row, so they
 * offer the same recommendation. Until `ready` is set, a loading panel takes the place of the
 * content. The back key and the button at the bottom share one handler, which a modifier can
 * replace.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseV3 } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { Divider } from '@/components/widgets/dividers/Divider';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useModifier } from '@/core/modifiers/useModifier';
import type { ScreenProps } from '@/core/navigation/Route';
import { Language } from '@/texts/Language';

import { contentDelay, LoadingPanel } from '../LoadingPanel';
import { ExternalAppLink } from './ExternalAppLink';
import { externalAppList } from './externalApps';
import { Modifiers } from './modifiers';
import { TextCopyLink } from './TextCopyLink';
import type { RecommendationMembers, RecommendationParams, RecommendationState } from './types';

/** Asks a patient who has given the best rating to recommend the doctor or the app. */
export function RecommendationModal({ route: { params } }: ScreenProps<'Modal__RecommendationModal'>) {
  // The modifier contains the texts and actions for recommending either a doctor or the app.
  const { screen, state, modifier } = useModifier<RecommendationParams, RecommendationState, RecommendationMembers>({
    table: Modifiers,
    key: params?.__modifierKey,
    params,
    initialState: {},
    delay: contentDelay,
    // The params are spread last, so a `title` or `shareDataObj` in the route params replaces the
    // modifier's default as a whole. In `GenericSimpleAlertModal`, the order is the reverse.
    getInitialState: (defaultData) => ({ ...defaultData, ...params }),
  });
  // With the empty default, the buttons still render without share data, but a press on them does
  // nothing, because there is neither a message nor a URL.
  const { ready, title, shareDataObj = {} } = state;
  // While the modal is loading, it can't close, because its `backHandler` may not be loaded yet.
  const closeModal = () => {
    // The modifier's handler takes precedence over `ready`: as soon as the modifier has one, it is
    // called even if the content isn't shown yet, and `screen.close()` is skipped.
    if (modifier.backHandler) modifier.backHandler();
    else if (ready) screen.close();
  };
  useBackKey(closeModal);

  // Only an undefined `title` falls back to `getTitle`. An empty string would render an empty
  // heading instead.
  return (
    <ModalWrapper label="Recommend" disableBackgroundExit>
      <View style={styles.panel}>
        {ready && modifier.imageComponent?.()}
        {ready ? (
          <ScrollView bounces={false} contentContainerStyle={styles.content}>
            {title === undefined ? (
              modifier.getTitle?.()
            ) : (
              <Text role="heading" xClass={['Title1', 'textCenter']}>
                {title}
              </Text>
            )}
            <Text xClass={['Paragraph1', 'textCenter']}>{Language.get('txt669')}</Text>
            <View style={styles.apps}>
              {externalAppList.map((appName) => (
                <ExternalAppLink key={appName} externalApp={appName} extraData={shareDataObj} />
              ))}
            </View>
            <Divider title={Language.get('txt214')} textProps={{ xClass: ['Body5', 'gray400'] }} />
            <TextCopyLink displayString={shareDataObj.url} copyString={shareDataObj.message} />
            <Touchable onPress={closeModal} style={styles.closeButton}>
              <Text xClass={['Hyperlink3', 'gray400']}>{Language.get('txt670')}</Text>
            </Touchable>
          </ScrollView>
        ) : (
          <LoadingPanel height={300} />
        )}
      </View>
    </ModalWrapper>
  );
}

/**
 * `flexShrink` lets the panel become lower than its content on a small screen, so that the
 * `ScrollView` inside it scrolls.
 */
const styles = StyleSheet.create({
  panel: { ...modalContainerBaseV3, flexShrink: 1 },
  content: { alignItems: 'center', gap: 10, padding: 20, paddingBottom: 10 },
  apps: { alignSelf: 'stretch', flexDirection: 'row', justifyContent: 'space-evenly', gap: 8, marginTop: 10 },
  closeButton: { height: 44, justifyContent: 'center' },
});
