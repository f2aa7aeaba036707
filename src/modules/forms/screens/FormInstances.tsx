/*
 * Shows a modal in which the patient picks one entry from a list: a new form, or one of the saved
 * instances in the route params. A press hands the ID of the entry to `returnTo` together with
 * `prevRoute`, so the route that asked gets the answer as its `formInstanceID` param. The answer
 * carries just the ID, with no flag that tells a new form from a saved one.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseContentV3 } from '@/components/modal/modalStyles';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { toISOString } from '@/core/dates/instants';
import type { ScreenProps } from '@/core/navigation/Route';
import { returnTo } from '@/core/navigation/returnTo';

import type { FormInstance } from '../routeNames';

/** Lets the patient start a new form or continue with saved input. */
export function FormInstances({ route }: ScreenProps<'Modal__FormInstances'>) {
  // Without `data`, the list holds just the entry for a new form.
  const { data: savedInstances = [], prevRoute } = route.params;
  // The time is taken during the render, so the ID tells when the list was last rendered, not when
  // the patient pressed the entry.
  const currentTime = toISOString();
  // This entry has no subtitle, so its card shows the title alone.
  const newInstance: FormInstance = { id: currentTime, title: 'Create a new one' };
  return (
    <ModalWrapper disableBackgroundExit>
      <ModalPanel style={styles.panel}>
        <ScrollView contentContainerStyle={styles.body}>
          <Headings
            containerStyle={styles.headings}
            heading="Previous booking data is available for this doctor"
            subheading="Would you like to create a new one or choose from the saved data? "
          />
          {[newInstance, ...savedInstances].map(({ id, title, subtitle }) => (
            <Touchable key={id} onPress={() => returnTo(prevRoute, { formInstanceID: id })} style={styles.card}>
              <Text xClass="Title1">{title}</Text>
              {!!subtitle && <Text xClass={['Body3', 'gray400']}>{subtitle}</Text>}
            </Touchable>
          ))}
        </ScrollView>
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  panel: { ...modalContainerBaseContentV3, flexShrink: 1, maxHeight: 520 },
  body: { gap: 10 },
  headings: { marginBottom: 5 },
  card: { gap: 5, padding: 15, borderWidth: 1, borderRadius: 10, borderColor: Theme.Colors.brand.gray200 },
});
