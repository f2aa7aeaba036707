import { goTo } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import { useRef } from 'react';
import { Button, Text } from 'react-native';

import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { useModalController } from '@/core/modalStack/contexts';

const Question = () => <Text role="heading">Cancel the request?</Text>;

function Page() {
  const modals = useModalController();
  const sheetRef = useRef<SheetRef>(null);
  return (
    <>
      <Button title="Open modal" onPress={() => modals.push({ name: 'Question', component: Question })} />
      <Button title="Open sheet" onPress={() => sheetRef.current?.present()} />
      <BottomSheetModalWrapper ref={sheetRef}>
        <Question />
      </BottomSheetModalWrapper>
    </>
  );
}

it.each(['modal', 'sheet'])('shows an incoming call above an open %s', async (dialogType) => {
  await signIn();
  openComponent(Page);
  await press(`Open ${dialogType}`);
  await screen.findByRole('dialog', { name: 'Cancel the request?' });
  await goTo('Flow__Calls/IncomingCall', { testMode: true });
  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Cancel the request?' })).toBeNull());
  expect(screen.getByRole('button', { name: 'Start The Test' }).closest('[inert]')).toBeNull();
});
