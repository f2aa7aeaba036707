import { Linking } from 'react-native';

import { appAddress } from './appAddress';
import { askFinalAddress } from './finalAddress';

/** The link that started the app. */
export const getOpeningLink = () => Linking.getInitialURL();

/** Links that the system hands to the running app. */
export function onLink(listener: (address: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => {
    if (url !== appAddress) listener(url);
  });
  return () => subscription.remove();
}

export const canOpenLink = (address: string): Promise<boolean> => Linking.canOpenURL(address);

export async function openLink(address: string): Promise<void> {
  await Linking.openURL(address);
}

/** Where an address leads after all redirects; undefined when the answer doesn't tell. It is asked without credentials. */
export const finalAddressOf = (address: string) => askFinalAddress(address, { 'User-Agent': 'MyCustomAgent/1.0' });
