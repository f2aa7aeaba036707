/*
 * Renders a panel with the label of the option whose value matches the `value` prop, and a dialog
 * with one radio row per option. The component only keeps whether the dialog is open; the
 * selection belongs to the parent. A press on a row closes the dialog and reports the option, and
 * the panel shows the new label once the parent passes the new value back.
 */
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { Panel, type PanelProps } from '../layout/Panel';
import { DialogWindow } from '../modal/Dialog';
import { ModalPanel } from '../modal/ModalPanel';
import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

/**
 * The three omitted Panel props aren't open to callers: `onPress` and `style` are set here, and
 * `type` is the prop by which `Field` picks its input.
 */
export type DropdownProps = Omit<PanelProps, 'type' | 'onPress' | 'style'> & {
  options?: readonly { label: string; value: unknown }[];
  value?: unknown;
  /**
   * Also called when the user presses the option that is already selected.
   */
  onValueChange?: (value: unknown, index: number) => void;
};

/** Shows the selected option. A press opens the list of all options in a dialog. */
export function Dropdown(props: DropdownProps) {
  const { options = [], value, onValueChange, 'aria-label': fieldLabel, ...panelProps } = props;
  const [isOpen, setIsOpen] = useState(false);
  // Values are compared with `===`, so an object must be the same instance as in `options`. If two
  // options share a value, the first one counts as selected. Without a match the index is -1, the
  // label is undefined and no row is checked.
  const selectedIndex = options.findIndex((option) => option.value === value);
  const selectedLabel = options[selectedIndex]?.label;

  const closeDialog = () => setIsOpen(false);
  const selectOption = (index: number) => {
    closeDialog();
    onValueChange?.(options[index]?.value, index);
  };
  return (
    <>
      <Panel
        {...panelProps}
        aria-label={[fieldLabel, selectedLabel].filter(Boolean).join(': ')}
        onPress={() => setIsOpen(true)}
        style={styles.panel}
      >
        <Text xClass="bold" numberOfLines={1} style={styles.label}>
          {selectedLabel}
        </Text>
        <Icon name="down-arrow" size={16} />
      </Panel>
      {isOpen && (
        <DialogWindow label={fieldLabel} animationType="fade" onClose={closeDialog}>
          <View style={styles.screen}>
            <Pressable role="button" aria-label="Close" onPress={closeDialog} style={StyleSheet.absoluteFill} />
            <ModalPanel>
              <ScrollView>
                <View role="radiogroup">
                  {options.map(({ label }, index) => (
                    <Touchable
                      // biome-ignore lint/suspicious/noArrayIndexKey: two options can have the same label
                      key={index}
                      role="radio"
                      aria-checked={index === selectedIndex}
                      onPress={() => selectOption(index)}
                      style={styles.option}
                    >
                      <Text xClass={index === selectedIndex && 'bold'}>{label}</Text>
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

/**
 * These constants must stand above the styles, which read them as soon as the module loads.
 */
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
