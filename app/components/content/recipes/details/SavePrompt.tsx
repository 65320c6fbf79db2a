/*
 * Renders a text, optional children and a close button, and leaves hiding the prompt to the
 * caller's `onClose`.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { Button } from '../../../../shared/kit/Button';
import { texts } from '../texts';

/**
 * Other `div` attributes are passed to the root element, where `className` adds to
 * `recipe-prompt`.
 */
interface SavePromptProps extends ComponentProps<'div'> {
  text: string;
  onClose: () => void;
}

/** Suggests saving the recipe. */
export const SavePrompt = observer(({ text, onClose, className = '', children, ...root }: SavePromptProps) => (
  <div {...root} className={`recipe-prompt ${className}`}>
    <p>{text}</p>
    {children}
    <Button variant="plain" size="small" round iconBefore="icon-close" aria-label={texts.close} onClick={onClose} />
  </div>
));
