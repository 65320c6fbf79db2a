import { observer } from 'mobx-react-lite';
import { type ChangeEvent, type ComponentProps, useState } from 'react';
import { useServices } from '../../shell/services';
import { type FieldLabels, FormControl } from './FormControl';
import { texts } from './texts';

interface TextAreaProps extends FieldLabels, Omit<ComponentProps<'textarea'>, keyof FieldLabels> {
  /** Shows how many characters are left of `maxLength`. */
  counter?: boolean;
}

/** Assistive technology hears of the last characters only. */
const NEARLY_FULL = 10;

/** Several lines of text. */
export const TextArea = observer(function TextArea({ counter, ...props }: TextAreaProps) {
  const { label, hideLabel, help, error, required, id, className, onChange, ...area } = props;
  const { lang } = useServices();
  const [typed, setTyped] = useState(String(area.defaultValue ?? '').length);
  const length = area.value === undefined ? typed : String(area.value).length;
  const left = (area.maxLength ?? 0) - length;

  function change(event: ChangeEvent<HTMLTextAreaElement>) {
    setTyped(event.target.value.length);
    onChange?.(event);
  }

  return (
    <FormControl {...{ label, hideLabel, help, error, required, id, className }}>
      {(control) => (
        <>
          <textarea rows={3} {...area} {...control} className="kit-input" onChange={change} />
          {counter && (
            <span className="kit-field-help" role={left <= NEARLY_FULL ? 'status' : undefined}>
              {lang.templateAsString(texts.charactersLeft, { count: left })}
            </span>
          )}
        </>
      )}
    </FormControl>
  );
});
