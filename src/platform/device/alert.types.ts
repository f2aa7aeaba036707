export type AlertButton = { text: string; style?: 'cancel'; onPress?: () => void };
