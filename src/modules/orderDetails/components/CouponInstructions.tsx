/*
 * Shows the instructions that belong to the coupons of an order. The two checks are independent of
 * each other, so an order can get both blocks, one of them or none. `opt_in` only matters to the
 * first block, which receives it unchanged.
 */
import { View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import type { OrderRecord } from '@/modules/orders/schemas';
import { hasSaxenda, hasTryIt } from '@/modules/wallet/programmes/programmeChecks';
import { Language } from '@/texts/Language';

import { SaxendaInstructions } from './SaxendaInstructions';

export const CouponInstructions = ({ order: { coupons, opt_in } }: { order: OrderRecord }) => (
  <>
    {hasSaxenda(coupons) && <SaxendaInstructions opt_in={opt_in} />}
    {hasTryIt(coupons) && (
      <View style={{ gap: 5 }}>
        <Headings heading={Language.get('txt1403')} />
        <Text selectable xClass="Paragraph1">
          {Language.get('txt1404')}
        </Text>
      </View>
    )}
  </>
);
