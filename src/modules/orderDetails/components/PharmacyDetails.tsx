import { Fragment, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { TextWField } from '@/components/widgets/TextWField';
import { withTimezoneNote } from '@/core/dates/philippineTime';
import { goToDialler } from '@/core/links';
import type { ByPartner } from '@/modules/orders/partners/constants';
import { partnerServiceHoursAggregator } from '@/modules/orders/partners/hours';
import { partnerIcons } from '@/modules/orders/partners/logos';
import type { ServiceHours } from '@/modules/orders/partners/schemas';
import { Language, type PlainTextID } from '@/texts/Language';

type Props = {
  partnercode?: string;
  customPartnerImage?: () => ReactNode;
  showServiceHours?: boolean;
  serviceHours?: ServiceHours[];
  showDeliveryCutoff?: boolean;
  showContactNum?: boolean;
  contactNumbers?: string[];
  containerStyle?: StyleProp<ViewStyle>;
};

const fixedHours: ByPartner<PlainTextID> = { didazedizu: 'txt212', devudor: 'txt143', medex_live: 'txt141' };
const cutOffs: ByPartner<PlainTextID> = { didazedizu: 'txt217', devudor: 'txt144' };

/** All logos are square drawings. */
const logoSide = 64;

/** A pharmacy's logo, hours and numbers. */
export function PharmacyDetails({ partnercode = '', serviceHours, contactNumbers = [], ...props }: Props) {
  const Logo = partnerIcons[partnercode];
  const fixed = fixedHours[partnercode];
  const hours = fixed ? Language.get(fixed) : partnerServiceHoursAggregator(serviceHours).join('\n');
  const numbers = props.showContactNum ? [...new Set(contactNumbers.filter(Boolean))] : [];
  return (
    <View style={[{ gap: 15 }, props.containerStyle]}>
      {props.customPartnerImage?.() ?? (Logo && <Logo aria-hidden width={logoSide} height={logoSide} />)}
      {props.showServiceHours !== false && (fixed || serviceHours) && (
        <TextWField subtitle={withTimezoneNote(Language.get('txt051'))} title={hours} />
      )}
      {props.showDeliveryCutoff !== false && (
        <TextWField
          subtitle={withTimezoneNote(Language.get('txt124'))}
          title={Language.get(cutOffs[partnercode] ?? 'txt142')}
        />
      )}
      {numbers.length > 0 && (
        <TextWField
          subtitle={Language.get('txt052')}
          title={numbers.map((number, place) => (
            <Fragment key={number}>
              {place > 0 && <Text xClass={['Body1', 'gray400']}> / </Text>}
              <BranchCardNumberItem item={number} />
            </Fragment>
          ))}
        />
      )}
    </View>
  );
}

const BranchCardNumberItem = ({ item }: { item: string }) => (
  <Text role="link" xClass={['Hyperlink1', 'linkColor']} onPress={() => goToDialler(item)}>
    {item}
  </Text>
);
