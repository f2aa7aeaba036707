/*
 * Shows a guide page by page and then leads to the feature it explains. `useModifier` supplies the
 * guide's texts and actions, and a loading panel fills the modal until `state.ready` is set.
 * `Guide` keeps the current page, and its last button normally calls `finishGuide`, which stores
 * the time and then navigates. `ModalCheckTrigger` reads the same setting to decide whether the
 * guide still has to be shown.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { PageDots, Pager } from '@/components/layout/Pager';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseV3 } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { FadeInOut } from '@/components/widgets/motion/FadeInOut';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useModifier } from '@/core/modifiers/useModifier';
import type { ScreenProps } from '@/core/navigation/Route';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { Language } from '@/texts/Language';

import { contentDelay, LoadingPanel } from '../LoadingPanel';
import { getFinalKey, type ScreenName } from './constants';
import { Modifiers } from './modifiers';
import { Slide } from './Slide';
import type { GuideMembers, GuideParams, GuideState } from './types';

/** A guide with pictures that explains a feature before the patient uses it for the first time. */
export function GenericInstructionsModal({ route: { params } }: ScreenProps<typeof ScreenName>) {
  const { screen, state, modifier } = useModifier<GuideParams, GuideState, GuideMembers>({
    table: Modifiers,
    key: params?.__modifierKey,
    params,
    initialState: { data: [] },
    delay: contentDelay,
    needsKey: true,
    // `defaultData` contains the guide's own texts. The texts in the route params replace them.
    getInitialState: (defaultData) => ({ ...defaultData, ...params, data: defaultData.data ?? [] }),
  });
  // The second default uses the first, so the order matters. A guide with neither function just
  // closes its screen when it is finished.
  const { backHandler = () => screen.close(), onNavigateFinish = backHandler } = modifier;
  const canSkip = params.showSkipButton || modifier.showSkipButton;

  /** Stores that the patient has finished or skipped the guide, and opens the feature that the guide explains. */
  const [finishGuide, isFinishing] = useAsyncAction(async () => {
    // Stored before the navigation, so the guide counts as finished even if `onNavigateFinish`
    // fails. `ModalCheckTrigger` only checks that a value exists, not which time it is.
    const finishedAt = new Date().toISOString();
    store.dispatch(System.updateSettings(getFinalKey(params.__modifierKey), finishedAt));
    await onNavigateFinish();
  });

  // The `key` ties the state of `Guide` to one guide, so another `__modifierKey` starts at the
  // first page again. With `viewOnly`, the last button calls `backHandler` instead of
  // `finishGuide`, so reading to the end stores nothing.
  return (
    <ModalWrapper label={state.title || 'Guide'}>
      <View style={styles.panel}>
        {state.ready ? (
          <Guide
            key={params.__modifierKey}
            {...state}
            middleContent={modifier.middleComponent?.()}
            isFinishing={isFinishing}
            onSkip={canSkip ? finishGuide : undefined}
            onFinish={params.viewOnly ? backHandler : finishGuide}
          />
        ) : (
          <LoadingPanel height={440} />
        )}
      </View>
    </ModalWrapper>
  );
}

type GuideProps = GuideState & {
  middleContent: ReactNode;
  /**
   * Shows the right button as loading while `finishGuide` is still running.
   */
  isFinishing: boolean;
  /** If this function is missing, the guide has no skip button. */
  onSkip?: () => void;
  /**
   * Called by the right button once there is no next page.
   */
  onFinish: () => void;
};

/**
 * Holds the page index that the pager, the dots and both buttons share. The pager reports its own
 * page changes through `onIndexChange`, which keeps the buttons in step with it.
 */
function Guide(props: GuideProps) {
  const { data: pages, title, individualTitles, middleContent, isFinishing, onSkip, onFinish } = props;
  const [pageIndex, setPageIndex] = useState(0);
  // With three pages this is 2: index 1 still has a next page, and index 2 turns the right button
  // into the finish button. With no pages it is -1, so the right button calls `onFinish` at once.
  const lastPageIndex = pages.length - 1;
  const isFirstPage = pageIndex === 0;
  const isLastPage = pageIndex === lastPageIndex;
  const hasNextPage = pageIndex < lastPageIndex;
  const finishTitle = Language.get('txt350');
  const nextTitle = Language.get('txt349');

  const goToNextPage = () => setPageIndex(pageIndex + 1);
  const goToPreviousPage = () => setPageIndex(pageIndex - 1);

  // The guide's title is left out if the pages have individual titles, which `Slide` then shows.
  // `page.title` is also the React key, so two pages of one guide mustn't share a title.
  return (
    <>
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        {onSkip && (
          <Touchable onPress={() => onSkip()} style={styles.skipButton}>
            <Text xClass="Button4">{Language.get('txt359')}</Text>
          </Touchable>
        )}
        {!individualTitles && (
          <Text role="heading" xClass={['Title2', 'textCenter']} style={styles.title}>
            {title}
          </Text>
        )}
        <FadeInOut isVisible>
          <Pager index={pageIndex} onIndexChange={setPageIndex}>
            {pages.map((page) => (
              <Slide key={page.title} page={page} showTopTitle={individualTitles} />
            ))}
          </Pager>
        </FadeInOut>
        <View style={styles.middleContent}>{middleContent}</View>
        <PageDots count={pages.length} index={pageIndex} />
      </ScrollView>
      <View style={styles.buttons}>
        <Button
          xClass={isFirstPage ? 'btn005LeftDisabled' : 'btn005Left'}
          title={Language.get('txt109')}
          disabled={isFirstPage}
          onPress={goToPreviousPage}
        />
        <Button
          xClass="btn005Right"
          title={isLastPage ? finishTitle : nextTitle}
          isLoading={isFinishing}
          onPress={hasNextPage ? goToNextPage : onFinish}
        />
      </View>
    </>
  );
}

/**
 * The skip button's top margin of -20 cancels the content's top padding of 20, so its 44 high
 * touch area begins at the top edge of the content.
 */
const styles = StyleSheet.create({
  panel: { ...modalContainerBaseV3, flexShrink: 1, overflow: 'hidden' },
  content: { paddingVertical: 20 },
  skipButton: { alignSelf: 'flex-end', justifyContent: 'center', height: 44, marginTop: -20, paddingHorizontal: 20 },
  title: { paddingHorizontal: 20 },
  middleContent: { paddingHorizontal: 20, paddingVertical: 10 },
  buttons: { flexDirection: 'row' },
});
