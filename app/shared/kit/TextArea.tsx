/*
 * Renders a textarea in a `FormControl`, with an optional count of the characters left. It works
 * with and without a `value` from the parent, so the length comes from that value or from local
 * state that each change updates.
 */
import { observer } from 'mobx-react-lite';
import { type ChangeEvent, type ComponentProps, useState } from 'react';
import { useServices } from '../../shell/services';
import { type FieldLabels, FormControl } from './FormControl';
import { texts } from './texts';

interface TextAreaProps extends FieldLabels, Omit<ComponentProps<'textarea'>, keyof FieldLabels> {
  /** Shows the number of characters left of `maxLength`. */
  counter?: boolean;
}

/** The counter is only announced from this number on. */
const ANNOUNCED_BELOW = 10;

/** Multi-line text input. */
export const TextArea = observer(function TextArea({ counter, ...props }: TextAreaProps) {
  const { label, hideLabel, help, error, required, id, className, onChange, ...area } = props;
  const { lang } = useServices();
  // Starts with the default text, as no change event reports it.
  const [ownLength, setOwnLength] = useState(String(area.defaultValue ?? '').length);
  // A controlled value takes precedence, because the parent may change or reset it without a
  // change event.
  const length = area.value === undefined ? ownLength : String(area.value).length;
  // With a `maxLength` of 200 and 193 characters, 7 are left, and the counter becomes a `status`
  // that screen readers announce. The counter needs `maxLength` to be set.
  const left = (area.maxLength ?? 0) - length;

  function handleChange(event: ChangeEvent<HTMLTextAreaElement>) {
    setOwnLength(event.target.value.length);
    onChange?.(event);
  }

  return (
    <FormControl {...{ label, hideLabel, help, error, required, id, className }}>
      {(control) => (
        <>
          <textarea rows={3} {...area} {...control} className="kit-input" onChange={handleChange} />
          {counter && (
            <span className="kit-field-help" role={left <= ANNOUNCED_BELOW ? 'status' : undefined}>
              {lang.templateAsString(texts.charactersLeft, { count: left })}
            </span>
          )}
        </>
      )}
    </FormControl>
  );
});
