import type { Insets } from 'react-native';

export type TouchAreaProps = { slop?: Insets | number | null };
