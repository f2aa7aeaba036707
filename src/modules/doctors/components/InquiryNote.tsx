/*
 * Renders a heading with a help icon, then an optional subheading and any children.
 */
import HelpCircle from '@tabler/icons/outline/help-circle.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

type Props = {
  heading: string;
  /**
   * An empty value also leaves out the padding around the subheading.
   */
  subheading?: ReactNode;
  /** Whether the subheading can be pressed. */
  isSelectable?: boolean;
  /**
   * Has no effect unless `isSelectable` is true and there is a subheading.
   */
  onPress?: () => void;
  children?: ReactNode;
};

/** Shows patients where they can ask further questions. */
export function InquiryNote({ heading, subheading, isSelectable, onPress, children }: Props) {
  // The check of `subheading` ends in null on purpose. With `&&`, an empty string would end up
  // directly in the `View`, and React Native doesn't allow text outside a `Text`.
  return (
    <View>
      <View style={styles.heading}>
        <HelpCircle aria-hidden width={36} height={36} strokeWidth={1.5} color={Theme.Colors.brand.primary} />
        <Text role="heading" xClass={['Title1', 'flex']}>
          {heading}
        </Text>
      </View>
      {subheading ? (
        <Touchable onPress={isSelectable ? onPress : undefined} style={styles.subheading}>
          <Text xClass="Body1">{subheading}</Text>
        </Touchable>
      ) : null}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 30 },
  subheading: { paddingVertical: 10 },
});
