import { useNavigation, useRoute } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { StackActions } from '@/core/navigation/StackActions';

import type { Paragraph, ParagraphStyle, Section } from '../types';

export const Title = ({ text, ...look }: Section['title']) => (
  <Text role="heading" style={styleOf(look, 'h3')}>
    {text}
  </Text>
);

type Props = Paragraph & { isTicked: boolean; onTick: () => void };

/** One paragraph: words to read, or something to agree to. */
export function ConsentText({ text, type, link, linkTitle, isTicked, onTick, ...look }: Props) {
  const navigation = useNavigation();
  const { name } = useRoute();
  const openPage = () =>
    navigation.dispatch(StackActions.push('Flow__Viewers/Webview', { backTo: name, title: linkTitle, url: link }));

  if (type !== 'agreement') {
    return (
      <Text style={styleOf(look, 'p')} onPress={link ? openPage : undefined}>
        {text}
      </Text>
    );
  }
  const label = (
    <>
      {text}
      {link && (
        <Text role="link" style={styles.pLink} onPress={openPage}>
          {` Click to View ${linkTitle}.`}
        </Text>
      )}
    </>
  );
  return <SystemCheckbox value={isTicked} onPress={onTick} checkboxLabel={label} />;
}

const styleOf = ({ class: name, _appStyle }: ParagraphStyle, usual: 'h3' | 'p') =>
  _appStyle ? [styles[usual], _appStyle] : styles[name ?? usual];

const words = { marginBottom: 10, fontSize: 16, color: Theme.Colors.text.gray900 };
const heading = { ...words, marginBottom: 20, fontWeight: '700' } as const;

const styles = StyleSheet.create({
  h1: { ...heading, fontSize: 30 },
  h2: { ...heading, fontSize: 23 },
  h3: heading,
  p: words,
  pItalic: { ...words, fontStyle: 'italic' },
  pLink: { ...words, color: Theme.Colors.brand.primary },
  agreementLabel: { ...words, marginStart: 30, fontStyle: 'italic' },
});
