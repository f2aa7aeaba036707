import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';

import { Text } from '@/components/text/StyledText';
import { Language } from '@/texts/Language';

const Footer = ({ children }: { children: ReactNode }) => (
  <Text selectable xClass={['small', 'labelColor', 'textCenter']}>
    {children}
  </Text>
);

export const SanofiFooter = () => <Footer>{Language.get('txt587')}</Footer>;

export function SaxendaWeighNowFooter() {
  const navigation = useNavigation();
  const openLink = (linkURL: unknown) => navigation.navigate('Flow__Viewers/Webview', { url: String(linkURL) });
  return <Footer>{Language.get('txt1443', { functions: { $1: openLink, $3: openLink, $5: openLink } })}</Footer>;
}
