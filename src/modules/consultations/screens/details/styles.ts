import { StyleSheet } from 'react-native';

export const styles = StyleSheet.create({
  content: { flexGrow: 1, gap: 20, paddingHorizontal: 20, paddingBottom: 90 },
  banner: { margin: 10 },
  texts: { gap: 6 },
  buttons: { flexDirection: 'row', gap: 8 },
  button: { flex: 1, minWidth: 0, paddingHorizontal: 4 },
  paymentMethods: { marginTop: 10 },
});
