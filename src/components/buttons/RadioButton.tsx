import { Button, type ButtonProps } from './Button';

/** A radio button that looks like a button, for a question with few answers. */
export const RadioButton = ({ isChosen, ...buttonProps }: ButtonProps & { isChosen: boolean }) => (
  <Button
    role="radio"
    aria-checked={isChosen}
    xClass={isChosen ? 'btn004PurpleSelected' : 'btn004Unselected'}
    {...buttonProps}
  />
);
