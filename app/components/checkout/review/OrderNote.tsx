import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { TextArea } from '../../../shared/kit/TextArea';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

interface OrderNoteProps {
  label: string;
  hideLabel?: boolean;
  placeholder: string;
  rows?: number;
  autoFocus?: boolean;
  /** Shows a "Save" button. It only moves the focus out of the field, which saves the note. */
  hasButton?: boolean;
  /** Called on blur if the note has changed. */
  onSave: (note: string) => void;
}

/** Text field for the order note. */
export const OrderNote = observer(function OrderNote({ hasButton, onSave, ...field }: OrderNoteProps) {
  const { cartService, config } = useServices();
  const [draft, setDraft] = useState<string>();
  const saved = cartService.fields?.comment ?? '';
  const note = draft ?? saved;

  function saveOnBlur() {
    setDraft(undefined);
    if (note !== saved) onSave(note);
  }

  return (
    <>
      <TextArea
        {...field}
        maxLength={config.orderNoteMaxLength ?? undefined}
        counter={config.showNoteCharLimit && Boolean(config.orderNoteMaxLength && (note || hasButton))}
        value={note}
        onChange={(event) => setDraft(event.target.value)}
        onBlur={saveOnBlur}
      />
      {hasButton && (
        // Hidden instead of removed: a layout shift on blur would make the click miss its target.
        <div style={{ visibility: draft === undefined ? 'hidden' : undefined }}>
          <Button variant="link" size="small">
            {texts.save}
          </Button>
        </div>
      )}
    </>
  );
});
