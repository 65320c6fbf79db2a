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
  /** Leaving the field is enough; not everybody knows that. */
  hasButton?: boolean;
  /** Given the note when the shopper leaves the field with another one. */
  onSave: (note: string) => void;
}

/** A note for the whole order. */
export const OrderNote = observer(function OrderNote({ hasButton, onSave, ...field }: OrderNoteProps) {
  const { cartService, config } = useServices();
  const [typed, setTyped] = useState<string>();
  const saved = cartService.fields?.comment ?? '';
  const note = typed ?? saved;

  function leave() {
    setTyped(undefined);
    if (note !== saved) onSave(note);
  }

  return (
    <>
      <TextArea
        {...field}
        maxLength={config.orderNoteMaxLength ?? undefined}
        counter={config.showNoteCharLimit && Boolean(config.orderNoteMaxLength && (note || hasButton))}
        value={note}
        onChange={(event) => setTyped(event.target.value)}
        onBlur={leave}
      />
      {hasButton && (
        // It keeps its place, so that nothing moves under a press that leaves the field.
        <div style={{ visibility: typed === undefined ? 'hidden' : undefined }}>
          <Button variant="link" size="small">
            {texts.save}
          </Button>
        </div>
      )}
    </>
  );
});
