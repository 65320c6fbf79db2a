import { useEffect, useEffectEvent, useRef } from 'react';
import { flushSync } from 'react-dom';
import { TextField, type TextFieldProps } from './TextField';

interface MaskedFieldProps extends Omit<TextFieldProps, 'value' | 'defaultValue' | 'onChange' | 'ref'> {
  /** "0" stands for a digit, "a" for a letter, "*" for either; what is in square brackets may be missing. */
  mask: string;
  value: string;
  /** Called with what the shopper typed, without what the mask adds, and with the text as it shows. */
  onChange: (value: string, shown: string) => void;
}

/** A text that takes a fixed shape while it is typed: dates, card numbers, telephone numbers. */
export function MaskedField({ mask, value, onChange, ...field }: MaskedFieldProps) {
  const input = useRef<HTMLInputElement>(null);
  const masked = useRef<{ unmaskedValue: string; value: string; destroy: () => void }>(null);
  const changed = useEffectEvent(onChange);

  useEffect(() => {
    let ended = false;
    import('react-imask').then(({ IMask }) => {
      if (ended || !input.current) return;
      // A field shows its first value until somebody types, which may be before this code is here.
      const isTyped = input.current.value !== input.current.defaultValue;
      const control = IMask(input.current, { mask });
      masked.current = control;
      const tell = () => changed(control.unmaskedValue, control.value);
      control.on('accept', tell);
      // At once: an answer to this that came after the next letter would take it away.
      if (isTyped) flushSync(tell);
    });
    return () => {
      ended = true;
      masked.current?.destroy();
      masked.current = null;
    };
  }, [mask]);

  useEffect(() => {
    if (masked.current && masked.current.unmaskedValue !== value) masked.current.unmaskedValue = value;
  }, [value]);

  return <TextField {...field} ref={input} defaultValue={value} />;
}
