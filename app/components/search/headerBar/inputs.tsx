/*
 * Renders a search input with a submit button before or after it. The two exported variants differ
 * just in the button's `variant`, which they set after the spread props.
 */
import type { ComponentProps } from 'react';
import { Button, type ButtonAppearance } from '../../../shared/kit/Button';
import type { IconClass } from '../../../shared/kit/Icon';

interface InputSearchProps extends ComponentProps<'input'> {
  icon: IconClass;
  iconPosition: 'left' | 'right';
  /** Accessible name of the icon button. */
  buttonLabel: string;
}

/** Search field with the icon inside. */
export const InputAdornmentSearch = (props: InputSearchProps) => <InputSearch {...props} variant="plain" />;

/** Search field with a separate button. */
export const InputGroupSearch = (props: InputSearchProps) => <InputSearch {...props} variant="filled" />;

/**
 * Returns a fragment without a form, so the submit button needs one around it in the caller.
 */
function InputSearch({
  icon,
  iconPosition,
  buttonLabel,
  variant,
  ...input
}: InputSearchProps & Pick<ButtonAppearance, 'variant'>) {
  const button = <Button type="submit" variant={variant} round iconBefore={icon} aria-label={buttonLabel} />;
  // `input` is spread last, so attributes from the caller, such as `aria-expanded`, replace the
  // defaults.
  return (
    <>
      {iconPosition === 'left' && button}
      <input
        type="search"
        role="combobox"
        enterKeyHint="search"
        autoComplete="off"
        aria-autocomplete="list"
        aria-haspopup="listbox"
        aria-expanded={false}
        {...input}
      />
      {iconPosition === 'right' && button}
    </>
  );
}
