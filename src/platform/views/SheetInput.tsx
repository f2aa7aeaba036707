/** The input for a bottom sheet. A browser makes room for its keyboard by itself. */
export { TextInput as SheetInput } from 'react-native';
