/*
 * Shows a pharmacy's picture, opening hours, delivery cut-off and phone numbers. `partnercode` is
 * the key to the icon and to both tables of texts. A code without an entry gets no icon, the hours
 * from `serviceHours` and the general cut-off text.
 */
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
  /**
   * Takes the place of the partner's icon, unless it returns null or undefined.
   */
  customPartnerImage?: () => ReactNode;
  /**
   * Only an explicit `false` hides the hours, and the same goes for `showDeliveryCutoff`.
   * `showContactNum` works the other way round: the numbers stay hidden unless it is set.
   */
  showServiceHours?: boolean;
  serviceHours?: ServiceHours[];
  showDeliveryCutoff?: boolean;
  showContactNum?: boolean;
  contactNumbers?: string[];
  containerStyle?: StyleProp<ViewStyle>;
};

/** The opening hours of these pharmacies are part of the app. For other pharmacies, the back end returns the hours. */
const fixedHoursTextIDs: ByPartner<PlainTextID> = { didazedizu: 'txt212', devudor: 'txt143', medex_live: 'txt141' };
const cutOffTextIDs: ByPartner<PlainTextID> = { didazedizu: 'txt217', devudor: 'txt144' };
/**
 * Used for codes without a text of their own. For example, 'medex_live' has fixed hours but no
 * entry in `cutOffTextIDs`, so it gets this text.
 */
const defaultCutOffTextID = 'txt142';

const logoSize = 64;

export function PharmacyDetails({ partnercode = '', serviceHours, contactNumbers = [], ...props }: Props) {
  const Logo = partnerIcons[partnercode];
  const fixedHoursTextID = fixedHoursTextIDs[partnercode];
  // With neither a fixed text nor `serviceHours`, the whole field is left out.
  const hasHours = !!fixedHoursTextID || !!serviceHours;
  // A fixed text wins, even if the caller also passes `serviceHours`.
  const hoursText = fixedHoursTextID
    ? Language.get(fixedHoursTextID)
    : partnerServiceHoursAggregator(serviceHours).join('\n');
  // Drops empty entries and repeated numbers, keeping the order of first appearance: `['8', '',
  // '8', '9']` becomes `['8', '9']` and is shown as "8 / 9". The numbers must be unique because
  // they serve as React keys below.
  const phoneNumbers = props.showContactNum ? [...new Set(contactNumbers.filter(Boolean))] : [];
  return (
    <View style={[{ gap: 15 }, props.containerStyle]}>
      {props.customPartnerImage?.() ?? (Logo && <Logo aria-hidden width={logoSize} height={logoSize} />)}
      {props.showServiceHours !== false && hasHours && (
        <TextWField subtitle={withTimezoneNote(Language.get('txt051'))} title={hoursText} />
      )}
      {props.showDeliveryCutoff !== false && (
        <TextWField
          subtitle={withTimezoneNote(Language.get('txt124'))}
          title={Language.get(cutOffTextIDs[partnercode] ?? defaultCutOffTextID)}
        />
      )}
      {phoneNumbers.length > 0 && (
        <TextWField
          subtitle={Language.get('txt052')}
          title={phoneNumbers.map((phoneNumber, index) => (
            <Fragment key={phoneNumber}>
              {index > 0 && <Text xClass={['Body1', 'gray400']}> / </Text>}
              <BranchCardNumberItem phoneNumber={phoneNumber} />
            </Fragment>
          ))}
        />
      )}
    </View>
  );
}

const BranchCardNumberItem = ({ phoneNumber }: { phoneNumber: string }) => (
  <Text role="link" xClass={['Hyperlink1', 'linkColor']} onPress={() => goToDialler(phoneNumber)}>
    {phoneNumber}
  </Text>
);
