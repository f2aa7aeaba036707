/*
 * Builds the rows of one basket section and the pieces drawn in its head and foot. A caller makes
 * the head and foot elements itself, for example from the header, the line and the section end
 * here, and hands them with the items to the row builder. The result is a flat run of keyed rows
 * that can be joined with the rows of other sections in one list. Nothing here holds state:
 * loading flags, sums and press handlers all come in as props.
 */
import Pencil from '@tabler/icons/outline/pencil.svg';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { formatMoney } from '@/core/money';
import { SHOULD_SHOW_SUBTOTAL } from '@/modules/orders/basket/constants';
import type { BasketItem } from '@/modules/orders/basket/schemas';
import { systemName } from '@/platform/device/device';

import { Body__BasketItem, rowKeyOf } from '../../products/Body__BasketItem';

const { gray50, gray100, gray200, dodgerblue } = Theme.Colors.brand;

/**
 * Without `onPressEdit` the section has no edit button at all. While `isOpening` is true, a
 * spinner takes the place of the pencil at the same size of 16, so the "Edit" label beside it
 * keeps its position.
 */
export function BasketSectionHeader({ onPressEdit, isOpening }: { onPressEdit?: () => void; isOpening?: boolean }) {
  return (
    <View style={[sectionStyles.spread, styles.header]}>
      <Text xClass="Body2">What's Included:</Text>
      {onPressEdit && (
        <Touchable onPress={onPressEdit} hitSlop={12} style={styles.edit}>
          {isOpening ? (
            <ActivityIndicator showLogo={false} size={16} />
          ) : (
            <Pencil width={16} height={16} color={dodgerblue} />
          )}
          <Text xClass={['Body5', 'dodgerblue']}>Edit</Text>
        </Touchable>
      )}
    </View>
  );
}

/** The thin line under a section's name. */
export const HeaderLine = () => (
  <View style={styles.line}>
    {systemName === 'android' ? <DashDivider color={gray200} /> : <View style={styles.solid} />}
  </View>
);

/** A section is a head, its lines and a foot: each a row of the basket's one list, drawn when it comes near. */
export type Row = { key: string; element: ReactElement };

type Section = { key: string; items: BasketItem[]; prescriptionID?: string; head: ReactElement; foot: ReactElement };

/**
 * Flattens a section into head, items and foot, in that order, so 3 items give 5 rows and an empty
 * section still gives 2. The section key prefixes each row key, which keeps equal items in two
 * sections apart as long as the section keys differ.
 */
export const rowsOf = ({ key, items, prescriptionID, head, foot }: Section): Row[] => [
  { key, element: head },
  ...items.map((item, index) => ({
    key: `${key} ${rowKeyOf(item, index)}`,
    element: <Body__BasketItem basketItem={item} prescriptionID={prescriptionID} />,
  })),
  { key: `${key} foot`, element: foot },
];

type Sum = { subtotal?: number; TBD?: boolean };

/**
 * A subtotal of null or undefined reads "To be determined", while 0 is still formatted as money.
 * `TBD` adds an asterisk in either case, so a missing subtotal can read "To be determined*".
 */
const SubtotalSectionFooter = ({ subtotal, TBD }: Sum) => (
  <View style={[sectionStyles.spread, styles.subtotal]}>
    <Text xClass="Body1">Total Amount</Text>
    <Text xClass="Body2">{(subtotal == null ? 'To be determined' : formatMoney(subtotal)) + (TBD ? '*' : '')}</Text>
  </View>
);

const BasketSectionDivider = () => <View role="separator" style={styles.band} />;

/** A section that stands alone needs neither a sum of its own nor a border. */
export const SectionEnd = ({ onlySection, sum }: { onlySection: boolean; sum?: Sum }) => (
  <View>
    {!onlySection && SHOULD_SHOW_SUBTOTAL && sum && <SubtotalSectionFooter {...sum} />}
    {!onlySection && <BasketSectionDivider />}
  </View>
);

/**
 * The components above use these styles before their definition in the text, which works because
 * they read them at render time, after the module has loaded.
 */
export const sectionStyles = StyleSheet.create({
  head: { gap: 20, paddingTop: 16 },
  foot: { gap: 20, paddingTop: 20, paddingBottom: 4 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 20 },
  texts: { flex: 1, gap: 2 },
  spread: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 20 },
});

const styles = StyleSheet.create({
  header: { marginBottom: 8 },
  edit: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  line: { marginTop: 16, marginHorizontal: 20 },
  solid: { height: 1, backgroundColor: gray100 },
  subtotal: { height: 48, borderTopWidth: 1, borderColor: gray100 },
  band: { height: 13, backgroundColor: gray50 },
});
