/*
 * Shows a round button that opens a sheet with a text field, and adds the entered text to the
 * current list as one item. Submitting the form and, in iOS browsers, leaving the field both run
 * `add`, which empties the field before it closes the sheet. The text lives in the input element
 * and is read through a ref, not held in state.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useRef, useState } from 'react';
import { BarcodeScannerButton } from '../../../shared/display/BarcodeScannerButton';
import { Button, type ButtonProps } from '../../../shared/kit/Button';
import { Panel } from '../../../shared/kit/Panel';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import './AddCustomSheet.css';
import { texts } from './texts';

/**
 * Other props go to the button that opens the sheet. `onClick` is excluded because the component
 * sets its own. Offline the barcode scanner is hidden.
 */
interface AddCustomSheetProps extends Omit<ButtonProps, 'onClick'> {
  isOffline?: boolean;
}

/** Button that opens a bottom sheet for adding free-text items, on phones. */
export const AddCustomSheet = observer(function AddCustomSheet({ isOffline, ...button }: AddCustomSheetProps) {
  const { cartService, config, mobileService, utilService } = useServices();
  const [isOpen, setOpen] = useState(false);
  const field = useRef<HTMLInputElement>(null);

  function close() {
    setOpen(false);
    utilService.blurAndHideKeyboard();
  }

  // Runs with an event on submit, where the browser's own form submission must be stopped, and
  // without one on blur.
  function add(event?: FormEvent) {
    event?.preventDefault();
    const name = field.current?.value.trim();
    // Blank text adds nothing and leaves the sheet open: "  " is trimmed to an empty name, while "
    // milk " is added as "milk".
    if (!field.current || !name) return;
    // Closing blurs the field, which would add the text a second time.
    field.current.value = '';
    // Not awaited, so the sheet closes without waiting for the item to be added.
    void cartService.addItem(name, 1);
    close();
  }

  // On iOS "Done" closes the keyboard without submitting the form.
  const addsOnLeaving = mobileService.isIOS() && !mobileService.isMobileApp();
  return (
    <>
      <Button
        round
        iconBefore="icon-plus"
        aria-label={texts.aria.addCustomItem}
        {...button}
        onClick={() => setOpen(true)}
      />
      <Panel side="bottom" open={isOpen} onClose={close} label={texts.customItem}>
        <form className="add-custom-form" onSubmit={add}>
          <TextField
            ref={field}
            id="add-custom-item-input"
            label={texts.customItem}
            aria-label={texts.aria.typeInAnItem}
            placeholder={`${texts.aria.typeInAnItem}...`}
            maxLength={200}
            onBlur={() => addsOnLeaving && add()}
          />
          <Button type="submit">{texts.add}</Button>
          {config.enableBarcodeScanner && !isOffline && (
            <BarcodeScannerButton
              variant="outline"
              round
              iconBefore="icon-barcode"
              aria-label={texts.aria.scanBarcode}
            />
          )}
        </form>
      </Panel>
    </>
  );
});
