import { Alert } from 'react-native';

import type { AlertButton } from './alert.types';

export const showAlert = (title: string, message?: string, buttons?: AlertButton[]): void =>
  Alert.alert(title, message, buttons);
