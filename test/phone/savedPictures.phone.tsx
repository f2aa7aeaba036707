import { readdirSync } from 'node:fs';
import { signIn } from '@test/signIn';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentRef, createRef } from 'react';
import { View } from 'react-native';
import BlobUtil from 'react-native-blob-util';

import { navigationRef } from '@/core/navigation/references';
import { ServiceCoupon } from '@/modules/wallet/components/ServiceCoupon';
import { captureView } from '@/platform/sharing/screenshot';

import { longTimeout, openApp } from './onAPhone';

it('saves a consultation among the photos, with the doctor’s portrait', async () => {
  const { token, usertag } = (await signIn()).records.own;
  await openApp();
  const data = { token, status: 'Queued', date: '2031-05-01T16:00:00.000Z' } as const;
  await act(() => navigationRef.navigate('Flow__Appointments/ConsultationDetails', { usertag, data }));
  await fireEvent.press(await screen.findByText('SAVE SCREENSHOT', {}, longTimeout));
  await screen.findByText(/Screenshot successfully saved/, {}, longTimeout);
  expect(readdirSync(`${BlobUtil.fs.dirs.LegacyPictureDir}/Tessa Line`)).toHaveLength(1);
});

it('makes a picture of a coupon that has one itself', async () => {
  const frame = createRef<ComponentRef<typeof View>>();
  await render(
    <View ref={frame}>
      <ServiceCoupon imgSource={{ uri: 'https://files.example/coupon.jpg' }} />
    </View>,
  );
  await expect(captureView(frame.current)).resolves.toMatch(/\.png$/);
});
