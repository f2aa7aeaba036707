import { StyleSheet } from 'react-native';

import { Button, type ButtonProps } from '@/components/buttons/Button';
import { id } from '@/core/schemas/schema';

import type { ChatItem } from '../chatItem';

export const getMessageText = ({ msg, txt, text }: ChatItem): string => [msg, txt, text].map(id).find(Boolean) ?? '';

/** As wide as its bubble. */
export const BubbleButton = (props: ButtonProps) => <Button xClass="btn004Unselected" {...props} style={styles.wide} />;

const styles = StyleSheet.create({ wide: { alignSelf: 'stretch', marginTop: 5 } });
