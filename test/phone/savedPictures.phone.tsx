import { readdirSync } from 'node:fs';
import { signIn } from '@test/signIn';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentRef, createRef } from 'react';
import { View } from 'react-native';
import BlobUtil from 'react-native-blob-util';

import { navigationRef } from '@/core/navigation/references';
import { ServiceCoupon } from '@/modules/wallet/components/ServiceCoupon';
import { captureView } from '@/platform/sharing/screenshot';

import { longTimeout, openApp } from './phoneApp';

it('saves a screenshot of a consultation, which contains the doctor’s portrait, to the photo album', async () => {
  const { token, usertag } = (await signIn()).records.own;
  await openApp();
  const data = { token, status: 'Queued', date: '2031-05-01T16:00:00.000Z' } as const;
  await act(() => navigationRef.navigate('Flow__Appointments/ConsultationDetails', { usertag, data }));
  await fireEvent.press(await screen.findByText('SAVE SCREENSHOT', {}, longTimeout));
  await screen.findByText(/Screenshot successfully saved/, {}, longTimeout);
  expect(readdirSync(`${BlobUtil.fs.dirs.LegacyPictureDir}/Tessa Line`)).toHaveLength(1);
});

it('takes a screenshot of a coupon that contains an image', async () => {
  const viewRef = createRef<ComponentRef<typeof View>>();
  await render(
    <View ref={viewRef}>
      <ServiceCoupon imgSource={{ uri: 'https://files.example/coupon.jpg' }} />
    </View>,
  );
  await expect(captureView(viewRef.current)).resolves.toMatch(/\.png$/);
});
