import { Button, type ButtonProps } from '@/components/buttons/Button';

type Props = { title: string; isChosen: boolean; onPress: () => void; style?: ButtonProps['style'] };

/** One of the answers to a question. */
export const Choice = ({ title, isChosen, onPress, style }: Props) => (
  <Button
    role="radio"
    aria-checked={isChosen}
    title={title}
    xClass={isChosen ? 'btn004PurpleSelected' : 'btn004Unselected'}
    onPress={onPress}
    style={style}
  />
);
