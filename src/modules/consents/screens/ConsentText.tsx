import { useNavigation, useRoute } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { StackActions } from '@/core/navigation/StackActions';

import type { Paragraph, ParagraphStyle, Section } from '../types';

export const Title = ({ text, ...paragraphStyle }: Section['title']) => (
  <Text role="heading" style={getTextStyle(paragraphStyle, 'h3')}>
    {text}
  </Text>
);

type Props = Paragraph & { isChecked: boolean; onToggle: () => void };

export function ConsentText({ text, type, link: linkUrl, linkTitle, isChecked, onToggle, ...paragraphStyle }: Props) {
  const navigation = useNavigation();
  const { name: routeName } = useRoute();
  const openLink = () =>
    navigation.dispatch(
      StackActions.push('Flow__Viewers/Webview', { backTo: routeName, title: linkTitle, url: linkUrl }),
    );

  if (type !== 'agreement') {
    return (
      <Text style={getTextStyle(paragraphStyle, 'p')} onPress={linkUrl ? openLink : undefined}>
        {text}
      </Text>
    );
  }
  const checkboxLabel = (
    <>
      {text}
      {linkUrl && (
        <Text role="link" style={styles.pLink} onPress={openLink}>
          {` Click to View ${linkTitle}.`}
        </Text>
      )}
    </>
  );
  return <SystemCheckbox value={isChecked} onPress={onToggle} checkboxLabel={checkboxLabel} />;
}

function getTextStyle({ class: className, _appStyle: customStyle }: ParagraphStyle, defaultClass: 'h3' | 'p') {
  if (customStyle) return [styles[defaultClass], customStyle];
  return styles[className ?? defaultClass];
}

const textStyle = { marginBottom: 10, fontSize: 16, color: Theme.Colors.text.gray900 };
const headingStyle = { ...textStyle, marginBottom: 20, fontWeight: '700' } as const;

const styles = StyleSheet.create({
  h1: { ...headingStyle, fontSize: 30 },
  h2: { ...headingStyle, fontSize: 23 },
  h3: headingStyle,
  p: textStyle,
  pItalic: { ...textStyle, fontStyle: 'italic' },
  pLink: { ...textStyle, color: Theme.Colors.brand.primary },
  agreementLabel: { ...textStyle, marginStart: 30, fontStyle: 'italic' },
});
