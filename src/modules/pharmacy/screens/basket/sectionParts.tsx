/*
 * Supplies the visual parts of a basket section and turns a section into list rows. The screen
 * that owns the data passes finished header and footer elements plus the items, and gets back rows
 * whose keys derive from the section key. The subtotal and the divider appear only if the basket
 * has several sections, since they serve to tell sections apart. All parts are stateless and draw
 * what their props say.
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

import { Body__BasketItem, getRowKey } from '../../products/Body__BasketItem';

const { gray50, gray100, gray200, dodgerblue } = Theme.Colors.brand;

type SectionHeaderProps = {
  /**
   * Leaving this out hides the edit button, which makes the section header read-only.
   */
  onPressEdit?: () => void;
  /**
   * Swaps the pencil for a spinner of the same size. It has no visible effect without
   * `onPressEdit`, because the icon sits inside the button.
   */
  isEditorOpening?: boolean;
};

export function BasketSectionHeader({ onPressEdit, isEditorOpening }: SectionHeaderProps) {
  return (
    <View style={[sectionStyles.spaceBetween, styles.header]}>
      <Text xClass="Body2">What's Included:</Text>
      {onPressEdit && (
        <Touchable onPress={onPressEdit} hitSlop={12} style={styles.edit}>
          {isEditorOpening ? (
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

/**
 * Android gets the shared `DashDivider`, and the other platforms get a plain view with a height of
 * 1. Both sit in the same wrapper, so the margins around the line don't depend on the platform.
 */
export const HeaderLine = () => (
  <View style={styles.headerLine}>
    {systemName === 'android' ? <DashDivider color={gray200} /> : <View style={styles.solidLine} />}
  </View>
);

/**
 * A row of the basket screen. The header, each item and the footer of a section are separate rows, because the list
 * only renders the rows near the visible area.
 */
export type BasketRow = { key: string; element: ReactElement };

/**
 * `key` must be unique among the sections of one list, because the header row uses it unchanged
 * and the other rows build on it. `prescriptionID` is handed to each item as it is, including when
 * it is undefined.
 */
type Section = {
  key: string;
  items: BasketItem[];
  prescriptionID?: string;
  header: ReactElement;
  footer: ReactElement;
};

/**
 * For the key "a" and two items, the rows have the keys "a", "a " plus the first item's key, "a "
 * plus the second item's key, and "a foot". The header is therefore at the section's first index,
 * which matters to code that scrolls to a section by index.
 */
export const createSectionRows = ({ key, items, prescriptionID, header, footer }: Section): BasketRow[] => [
  { key, element: header },
  ...items.map((item, index) => ({
    key: `${key} ${getRowKey(item, index)}`,
    element: <Body__BasketItem basketItem={item} prescriptionID={prescriptionID} />,
  })),
  { key: `${key} foot`, element: footer },
];

type SubtotalProps = {
  /**
   * Undefined means that no sum is known, which differs from a sum of 0.
   */
  subtotal?: number;
  /** Whether some items have no price yet. */
  isIncomplete?: boolean;
};

/**
 * The amount text is chosen first and the asterisk is added afterwards, so both "To be
 * determined*" and a formatted sum with an asterisk are possible.
 */
function SubtotalSectionFooter({ subtotal, isIncomplete }: SubtotalProps) {
  const amount = subtotal === undefined ? 'To be determined' : formatMoney(subtotal);
  return (
    <View style={[sectionStyles.spaceBetween, styles.subtotal]}>
      <Text xClass="Body1">Total Amount</Text>
      {/* The asterisk refers to the note about missing prices at the end of the screen. */}
      <Text xClass="Body2">{isIncomplete ? `${amount}*` : amount}</Text>
    </View>
  );
}

const BasketSectionDivider = () => <View role="separator" style={styles.divider} />;

type SubtotalAndDividerProps = { isOnlySection: boolean; subtotalProps?: SubtotalProps };

/**
 * The subtotal needs three things: more than one section, the `SHOULD_SHOW_SUBTOTAL` switch and
 * `subtotalProps`. The divider needs just the first, so sections stay separated even if no
 * subtotal is shown.
 */
export const SubtotalAndDivider = ({ isOnlySection, subtotalProps }: SubtotalAndDividerProps) => (
  <View>
    {!isOnlySection && SHOULD_SHOW_SUBTOTAL && subtotalProps && <SubtotalSectionFooter {...subtotalProps} />}
    {!isOnlySection && <BasketSectionDivider />}
  </View>
);

export const sectionStyles = StyleSheet.create({
  header: { gap: 20, paddingTop: 16 },
  footer: { gap: 20, paddingTop: 20, paddingBottom: 4 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 20 },
  texts: { flex: 1, gap: 2 },
  spaceBetween: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 20 },
});

const styles = StyleSheet.create({
  header: { marginBottom: 8 },
  edit: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  headerLine: { marginTop: 16, marginHorizontal: 20 },
  solidLine: { height: 1, backgroundColor: gray100 },
  subtotal: { height: 48, borderTopWidth: 1, borderColor: gray100 },
  divider: { height: 13, backgroundColor: gray50 },
});
