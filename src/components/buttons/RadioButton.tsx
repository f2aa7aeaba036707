import { Button, type ButtonProps } from './Button';

/** One of the answers to a question. */
export const RadioButton = ({ isChosen, ...button }: ButtonProps & { isChosen: boolean }) => (
  <Button
    role="radio"
    aria-checked={isChosen}
    xClass={isChosen ? 'btn004PurpleSelected' : 'btn004Unselected'}
    {...button}
  />
);
