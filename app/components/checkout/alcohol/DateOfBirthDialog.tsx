/*
 * Asks for a date of birth and lets the shopper continue only once `AlcoholValidation` accepts it.
 * Each entry is kept twice: as typed for the field, and padded to eight digits for the check and
 * for storing. Confirming stores the date and closes the dialog; closing by the header dismisses
 * it and, on the checkout page, also goes back to the cart.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { onEnterKey } from '../../../shared/hooks/focus';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import { MaskedField } from '../../../shared/kit/MaskedField';
import { Markup } from '../../../shared/markup/Markup';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import './DateOfBirthDialog.css';
import { AlcoholValidation } from './alcoholValidation';
import { texts } from './texts';

/**
 * A padded date has eight characters; a shorter one counts as unfinished and shows no error.
 */
const LENGTH = 'MMDDYYYY'.length;

/** Returns "05041980" for "5/4/1980". */
const padParts = (date: string) =>
  date
    .split('/')
    .map((part) => part.padStart(2, '0'))
    .join('');

/** Asks for the date of birth because the cart contains alcohol. */
export const DateOfBirthDialog = observer(function DateOfBirthDialog({ close, dismiss }: DialogProps) {
  const { config, get, mobileService, router } = useServices();
  const validation = get(AlcoholValidation);
  // `confirm` stores the padded form, so a stored date can start both states.
  const [digits, setDigits] = useState(validation.getDateOfBirth() ?? '');
  const [date, setDate] = useState(digits);
  const { disclaimer, errorMessage, subtitle, title } = config.alcoholCompliance;
  const isValid = validation.isDateOfBirthValid(date);

  function cancel() {
    // Replaces the history entry, so that the back button doesn't return to the checkout page that
    // asked for the date.
    if (router.globals.current.name === 'main.checkout.checkoutPage')
      void router.stateService.go('main.checkout.cart', {}, { location: 'replace' });
    dismiss();
  }

  function confirm() {
    // Stored before closing, so that code waiting for the dialog can already read the date.
    validation.setDateOfBirth(date);
    close();
  }

  return (
    <>
      <DialogHeader closeId="alcohol-validation-modal" onClose={cancel}>
        {title}
      </DialogHeader>
      <DialogBody>
        <p>{subtitle}</p>
        <MaskedField
          id="alcohol-date-of-birth"
          mask="0[0]/0[0]/0000"
          label={texts.dateOfBirth}
          placeholder="mm/dd/yyyy"
          inputMode="numeric"
          autoFocus={!mobileService.isIOS()}
          {...onEnterKey(() => isValid && confirm())}
          value={digits}
          error={date.length === LENGTH && !isValid ? errorMessage : undefined}
          onChange={(entered, shown) => {
            // The field keeps the unpadded entry, since padding while typing would change the text
            // under the cursor.
            setDigits(entered);
            setDate(padParts(shown));
          }}
        />
        <div className="alcohol-disclaimer">
          <Markup html={disclaimer} />
        </div>
      </DialogBody>
      <DialogButtons>
        <Button disabled={!isValid} onClick={confirm}>
          {texts.continue}
        </Button>
      </DialogButtons>
    </>
  );
});
