/*
 * Shows a consent document with its agreements, and lets the patient accept or refuse it. Two thin
 * wrappers choose the document and whether the agreements start checked, and the shared screen
 * does the rest. The accept button stays disabled until every agreement is checked. Leaving by the
 * header or the back key counts as a refusal, so each way out passes through useReturnConsent.
 */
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

/**
 * A missing or unknown targConsent gets the default document. Here that includes variro, which has
 * an entry only in the first version's list.
 */
export const ConsentAcknowledgeV2 = ({ route: { params = {} } }: Props) => (
  <ConsentScreen params={params} document={CONSENTSV2[params.targConsent ?? ''] ?? CONSENTSV2.default} />
);

/**
 * Starts with all agreements checked, so the patient can accept at once, but unchecking one
 * disables the button.
 */
export const ConsentAcknowledge = ({ route: { params = {} } }: Props) => (
  <ConsentScreen params={params} document={CONSENTS[params.targConsent ?? ''] ?? CONSENTS.default} isInitiallyChecked />
);

type ConsentScreenProps = { params: ConsentParams; document: ConsentDocument; isInitiallyChecked?: boolean };

function ConsentScreen({ params, document, isInitiallyChecked = false }: ConsentScreenProps) {
  const { accept, deny } = useReturnConsent(params);
  const { isChecked, isAllChecked, toggleAgreement } = useAgreements(document, isInitiallyChecked);
  const scrollRef = useRef<ComponentRef<typeof ScrollView>>(null);
  // Without this, the back key would not report the refusal to the previous screen.
  useBackKey(deny);

  return (
    <PlainScreen
      title={Language.get('txt332')}
      onPress={deny}
      scrollProps={{ ref: scrollRef }}
      lastComponentFloating={false}
      lastComponent={
        <>
          {!isAllChecked && (
            <Touchable role="link" onPress={() => scrollRef.current?.scrollToEnd()} style={styles.hint}>
              <Text xClass={['Body3', 'linkColor']}>Tick what you agree to at the end of the form</Text>
            </Touchable>
          )}
          <BottomButton
            onlyPrimary
            primaryTitle={Language.get('txt333')}
            primaryDisabled={!isAllChecked}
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
                isChecked={isChecked(paragraph)}
                onToggle={() => toggleAgreement(paragraph)}
              />
            ))}
          </View>
        ))}
      </View>
    </PlainScreen>
  );
}

/**
 * Keeps the checked paragraphs themselves rather than their indexes or texts. This works only
 * while the document's objects stay the same between renders, as those of the constant documents
 * do.
 */
function useAgreements({ data: sections }: ConsentDocument, isInitiallyChecked: boolean) {
  const allParagraphs = sections.flatMap(({ paragraphs }) => paragraphs);
  const agreements = allParagraphs.filter(({ type }) => type === 'agreement');
  // The initial value counts only on the first render.
  const [checkedAgreements, setCheckedAgreements] = useState<Paragraph[]>(isInitiallyChecked ? agreements : []);

  const isChecked = (paragraph: Paragraph) => checkedAgreements.includes(paragraph);
  const toggleAgreement = (agreement: Paragraph) => {
    const otherAgreements = checkedAgreements.filter((checkedAgreement) => checkedAgreement !== agreement);
    setCheckedAgreements(isChecked(agreement) ? otherAgreements : [...checkedAgreements, agreement]);
  };
  // For a document without agreements, every returns true, so it can be accepted at once and the
  // hint does not appear.
  return { isChecked, isAllChecked: agreements.every(isChecked), toggleAgreement };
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
