import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { Panel, type PanelProps } from '../layout/Panel';
import { DialogWindow } from '../modal/Dialog';
import { ModalPanel } from '../modal/ModalPanel';
import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

export type DropdownProps = Omit<PanelProps, 'type' | 'onPress' | 'style'> & {
  options?: readonly { label: string; value: unknown }[];
  value?: unknown;
  onValueChange?: (value: unknown, index: number) => void;
};

/** Shows the chosen one of several options; a press lists them all. */
export function Dropdown({ options = [], value, onValueChange, 'aria-label': name, ...rest }: DropdownProps) {
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  const chosen = options.findIndex((option) => option.value === value);
  const shown = options[chosen]?.label;

  const choose = (index: number) => {
    close();
    onValueChange?.(options[index]?.value, index);
  };
  return (
    <>
      <Panel
        {...rest}
        aria-label={[name, shown].filter(Boolean).join(': ')}
        onPress={() => setIsOpen(true)}
        style={styles.panel}
      >
        <Text xClass="bold" numberOfLines={1} style={styles.label}>
          {shown}
        </Text>
        <Icon name="down-arrow" size={16} />
      </Panel>
      {isOpen && (
        <DialogWindow label={name} animationType="fade" onClose={close}>
          <View style={styles.screen}>
            <Pressable role="button" aria-label="Close" onPress={close} style={StyleSheet.absoluteFill} />
            <ModalPanel>
              <ScrollView>
                <View role="radiogroup">
                  {options.map(({ label }, index) => (
                    <Touchable
                      // biome-ignore lint/suspicious/noArrayIndexKey: an option is its place; two may have the same words
                      key={index}
                      role="radio"
                      aria-checked={index === chosen}
                      onPress={() => choose(index)}
                      style={styles.option}
                    >
                      <Text xClass={index === chosen && 'bold'}>{label}</Text>
                    </Touchable>
                  ))}
                </View>
              </ScrollView>
            </ModalPanel>
          </View>
        </DialogWindow>
      )}
    </>
  );
}

const { SMALL, MEDIUM, LARGE } = Theme.Spacing;

const styles = StyleSheet.create({
  panel: { minHeight: 44, padding: 0, paddingLeft: SMALL, marginBottom: 8 },
  label: { flex: 1 },
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: LARGE,
    backgroundColor: Theme.Colors.brand.scrim,
  },
  option: { minHeight: 44, justifyContent: 'center', paddingVertical: MEDIUM },
});
