import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { PageDots, Pager } from '@/components/layout/Pager';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseV3 } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { Fading } from '@/components/widgets/motion/Fading';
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

/** A short guide in pictures, before a feature starts. */
export function GenericInstructionsModal({ route: { params } }: ScreenProps<typeof ScreenName>) {
  const { host, state, modifier } = useModifier<GuideParams, GuideState, GuideMembers>({
    table: Modifiers,
    key: params?.__modifierKey,
    params,
    initialState: { data: [] },
    delay: contentDelay,
    needsKey: true,
    getInitialState: (defaultData) => ({ ...defaultData, ...params, data: defaultData.data ?? [] }),
  });
  const { backHandler = () => host.close(), onNavigateFinish = backHandler } = modifier;

  const [finish, isFinishing] = useAsyncAction(async () => {
    store.dispatch(System.updateSettings(getFinalKey(params.__modifierKey), new Date().toISOString()));
    await onNavigateFinish();
  });

  return (
    <ModalWrapper label={state.title || 'Guide'}>
      <View style={styles.box}>
        {state.ready ? (
          <Guide
            key={params.__modifierKey}
            {...state}
            middle={modifier.middleComponent?.()}
            isFinishing={isFinishing}
            onSkip={params.showSkipButton || modifier.showSkipButton ? finish : undefined}
            onEnd={params.viewOnly ? backHandler : finish}
          />
        ) : (
          <LoadingPanel height={440} />
        )}
      </View>
    </ModalWrapper>
  );
}

type GuideProps = GuideState & { middle: ReactNode; isFinishing: boolean; onSkip?: () => void; onEnd: () => void };

function Guide({ data, title, individualTitles, middle, isFinishing, onSkip, onEnd }: GuideProps) {
  const [index, setIndex] = useState(0);
  const last = data.length - 1;
  return (
    <>
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        {onSkip && (
          <Touchable onPress={() => onSkip()} style={styles.skip}>
            <Text xClass="Button4">{Language.get('txt359')}</Text>
          </Touchable>
        )}
        {!individualTitles && (
          <Text role="heading" xClass={['Title2', 'textCenter']} style={styles.title}>
            {title}
          </Text>
        )}
        <Fading shown>
          <Pager index={index} onSettle={setIndex}>
            {data.map((page) => (
              <Slide key={page.title} page={page} hasOwnTitle={individualTitles} />
            ))}
          </Pager>
        </Fading>
        <View style={styles.middle}>{middle}</View>
        <PageDots count={data.length} index={index} />
      </ScrollView>
      <View style={styles.buttons}>
        <Button
          xClass={index ? 'btn005Left' : 'btn005LeftDisabled'}
          title={Language.get('txt109')}
          disabled={!index}
          onPress={() => setIndex(index - 1)}
        />
        <Button
          xClass="btn005Right"
          title={Language.get(index === last ? 'txt350' : 'txt349')}
          isLoading={isFinishing}
          onPress={() => (index < last ? setIndex(index + 1) : onEnd())}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  box: { ...modalContainerBaseV3, flexShrink: 1, overflow: 'hidden' },
  content: { paddingVertical: 20 },
  skip: { alignSelf: 'flex-end', justifyContent: 'center', height: 44, marginTop: -20, paddingHorizontal: 20 },
  title: { paddingHorizontal: 20 },
  middle: { paddingHorizontal: 20, paddingVertical: 10 },
  buttons: { flexDirection: 'row' },
});
