import { useEffect, useEffectEvent, useRef } from 'react';
import { flushSync } from 'react-dom';
import { TextField, type TextFieldProps } from './TextField';

interface MaskedFieldProps extends Omit<TextFieldProps, 'value' | 'defaultValue' | 'onChange' | 'ref'> {
  /** "0": digit, "a": letter, "*": either; parts in square brackets are optional. */
  mask: string;
  value: string;
  /** `value` without the characters of the mask, `shown` as displayed. */
  onChange: (value: string, shown: string) => void;
}

/** Input that formats while typing: dates, card numbers, phone numbers. */
export function MaskedField({ mask, value, onChange, ...field }: MaskedFieldProps) {
  const input = useRef<HTMLInputElement>(null);
  const maskControl = useRef<{ unmaskedValue: string; value: string; destroy: () => void }>(null);
  const handleChange = useEffectEvent(onChange);

  useEffect(() => {
    let isUnmounted = false;
    import('react-imask').then(({ IMask }) => {
      if (isUnmounted || !input.current) return;
      // The user may have typed before the chunk was loaded.
      const isTyped = input.current.value !== input.current.defaultValue;
      const control = IMask(input.current, { mask });
      maskControl.current = control;
      const notify = () => handleChange(control.unmaskedValue, control.value);
      control.on('accept', notify);
      // Synchronous: a later render would discard the next typed character.
      if (isTyped) flushSync(notify);
    });
    return () => {
      isUnmounted = true;
      maskControl.current?.destroy();
      maskControl.current = null;
    };
  }, [mask]);

  useEffect(() => {
    if (maskControl.current && maskControl.current.unmaskedValue !== value) maskControl.current.unmaskedValue = value;
  }, [value]);

  return <TextField {...field} ref={input} defaultValue={value} />;
}
