/*
 * Renders a form that takes one promo code and stays open until the code is accepted or the
 * shopper leaves. The text, the error and the pending flag are local state, while the check and
 * the cart change go through `PromoCodeValidationService`. `PromoCodeService.open` loads this
 * component on demand, waits for its result and opens the offer details if that result is an
 * offer.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useRef, useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import { FontIcon } from '../../../shared/kit/Icon';
import { TextField } from '../../../shared/kit/TextField';
import type { DialogProps } from '../../../shared/modals/modals';
import type { Offer } from '../../../shared/records/offer';
import { useServices } from '../../../shell/services';
import type { PromoCodeModalOptions } from './promoCodeService';
import { PromoCodeValidationService } from './promoCodeValidationService';
import './PromoCodeDialog.css';
import { texts } from './texts';

interface PromoCodeDialogProps extends DialogProps<Offer | undefined> {
  options: PromoCodeModalOptions;
}

/** Asks for a promo code until the server accepts one. */
export const PromoCodeDialog = observer(function PromoCodeDialog({ options, close, dismiss }: PromoCodeDialogProps) {
  const { get, mobileService, promoCodeService } = useServices();
  const validation = get(PromoCodeValidationService);
  const [code, setCode] = useState('');
  const [error, setError] = useState<string>();
  const [isChecking, setChecking] = useState(false);
  const input = useRef<HTMLInputElement>(null);
  // Needs both the option and a mobile device. If `newVersion` is left out, a phone also gets the
  // close button and the `submit` label.
  const isMobileLayout = options.newVersion && mobileService.isMobile;
  const cancel = () => dismiss();

  async function submit(event: FormEvent) {
    event.preventDefault();
    const promoCode = code.trim();
    // `required` lets a field of spaces through, but "  " trims to an empty string and stops here.
    // The flag keeps Enter from sending a second request while one is pending.
    if (!promoCode || isChecking) return;
    setError(undefined);
    setChecking(true);
    const { isRecovered, offer, message } = await validation.checkIfValidPromoCode({ promo_code: promoCode });
    setChecking(false);
    // Either value is enough. With `isRecovered` and no offer, the dialog closes with `undefined`,
    // so no offer details open afterwards.
    if (offer || isRecovered) {
      promoCodeService.setSuccessMessage(texts.promoCodeSuccessMessage);
      // Has to be called before `close`, because closing lets `open` go on to `onClose` or the
      // cart sync.
      validation.addToCart(promoCode, offer);
      return close(offer);
    }
    setError(message);
    // The typed code stays in the field for correction. The ref is null if the form was unmounted
    // during the check.
    input.current?.focus();
  }

  return (
    <form
      className="promo-code-window"
      data-phone={isMobileLayout || undefined}
      onSubmit={(event) => void submit(event)}
    >
      {isMobileLayout ? (
        <DialogHeader onBack={cancel}>{texts.addAPromoCode}</DialogHeader>
      ) : (
        <DialogHeader onClose={cancel}>{texts.promoCode}</DialogHeader>
      )}
      <DialogBody>
        <TextField
          ref={input}
          id="promo-code-input"
          label={texts.promoCodeLabel}
          placeholder={texts.enterPromoCode}
          title={texts.enterPromoCode}
          required
          autoComplete="off"
          autoFocus={!mobileService.isIOS()}
          autoCapitalize="characters"
          value={code}
          onChange={(event) => setCode(event.target.value)}
          error={
            error && (
              <span id="promo-code-error-message">
                <FontIcon className="icon-error" /> {error}
              </span>
            )
          }
        />
      </DialogBody>
      <DialogButtons>
        <Button type="submit" loading={isChecking}>
          {isMobileLayout ? texts.apply : texts.submit}
        </Button>
      </DialogButtons>
    </form>
  );
});
