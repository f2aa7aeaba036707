import { type ComponentRef, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Language } from '@/texts/Language';

import { CONSENTS, CONSENTSV2 } from '../documents';
import type { ConsentDocument, ConsentParams, Paragraph } from '../types';
import { ConsentText, Title } from './ConsentText';
import { useReturnConsent } from './useReturnConsent';

type Props = ScreenProps<'Flow__Consent/ConsentAcknowledge' | 'Flow__Consent/ConsentAcknowledgeV2'>;

/** Stands before a clinic's record: the patient ticks every agreement, then accepts. */
export const ConsentAcknowledgeV2 = ({ route: { params = {} } }: Props) => (
  <ConsentScreen params={params} document={CONSENTSV2[params.targConsent ?? ''] ?? CONSENTSV2.default} />
);

/** The first version: its agreements are ticked from the start. */
export const ConsentAcknowledge = ({ route: { params = {} } }: Props) => (
  <ConsentScreen params={params} document={CONSENTS[params.targConsent ?? ''] ?? CONSENTS.default} startsTicked />
);

type ConsentScreenProps = { params: ConsentParams; document: ConsentDocument; startsTicked?: boolean };

function ConsentScreen({ params, document, startsTicked = false }: ConsentScreenProps) {
  const { accept, deny } = useReturnConsent(params);
  const agreements = useAgreements(document, startsTicked);
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  useBackKey(deny);

  return (
    <PlainScreen
      title={Language.get('txt332')}
      onPress={deny}
      scrollProps={{ ref: scroll }}
      lastComponentFloating={false}
      lastComponent={
        <>
          {!agreements.areComplete && (
            <Touchable role="link" onPress={() => scroll.current?.scrollToEnd()} style={styles.hint}>
              <Text xClass={['Body3', 'linkColor']}>Tick what you agree to at the end of the form</Text>
            </Touchable>
          )}
          <BottomButton
            onlyPrimary
            primaryTitle={Language.get('txt333')}
            primaryDisabled={!agreements.areComplete}
            onPressPrimary={accept}
          />
        </>
      }
    >
      <View style={styles.document}>
        {document.data.map(({ title, paragraphs }) => (
          <View key={title.text}>
            <Title {...title} />
            {paragraphs.map((paragraph) => (
              <ConsentText
                key={paragraph.text}
                {...paragraph}
                isTicked={agreements.isTicked(paragraph)}
                onTick={() => agreements.tick(paragraph)}
              />
            ))}
          </View>
        ))}
      </View>
    </PlainScreen>
  );
}

function useAgreements({ data }: ConsentDocument, startTicked: boolean) {
  const agreements = data.flatMap(({ paragraphs }) => paragraphs).filter(({ type }) => type === 'agreement');
  const [ticked, setTicked] = useState<Paragraph[]>(startTicked ? agreements : []);
  const isTicked = (agreement: Paragraph) => ticked.includes(agreement);
  return {
    isTicked,
    areComplete: agreements.every(isTicked),
    tick: (agreement: Paragraph) =>
      setTicked(isTicked(agreement) ? ticked.filter((other) => other !== agreement) : [...ticked, agreement]),
  };
}

const styles = StyleSheet.create({
  document: { gap: Theme.Spacing.LARGE, padding: Theme.Spacing.BASE },
  hint: {
    alignItems: 'center',
    padding: Theme.Spacing.MEDIUM,
    borderTopWidth: 1,
    borderColor: Theme.Colors.brand.background,
  },
});
