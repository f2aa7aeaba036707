/** The text input for bottom sheets. Browsers make room for the on-screen keyboard automatically. */
export { TextInput as SheetInput } from 'react-native';
