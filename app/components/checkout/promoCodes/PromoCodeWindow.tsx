/*
 * Shows a promo code form whose only successful result is an offer. Submitting trims the input,
 * has `PromoCodeValidationService` check it, and then either adds the code to the cart and closes,
 * or shows the refusal under the field. A refused code leaves the form open with its text, so the
 * shopper can edit it and submit again.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useRef, useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { TextField } from '../../../shared/kit/TextField';
import { WindowBody, WindowButtons, WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import type { Offer } from '../../../shared/records/offer';
import { useServices } from '../../../shell/services';
import type { PromoCodeModalOptions } from './promoCodeService';
import { PromoCodeValidationService } from './promoCodeValidationService';
import './PromoCodeWindow.css';
import { texts } from './texts';

interface PromoCodeWindowProps extends WindowProps<Offer> {
  options: PromoCodeModalOptions;
}

/** Asks for a code until the server takes one. */
export const PromoCodeWindow = observer(function PromoCodeWindow({ options, close, dismiss }: PromoCodeWindowProps) {
  const { get, mobileService, promoCodeService } = useServices();
  const validation = get(PromoCodeValidationService);
  const [code, setCode] = useState('');
  const [error, setError] = useState<string>();
  const [isChecking, setChecking] = useState(false);
  const input = useRef<HTMLInputElement>(null);
  // Selects the header, the button label and the `data-phone` attribute together, so the three
  // can't disagree.
  const isPhoneLook = options.newVersion && mobileService.isMobile;
  const leave = () => dismiss();

  async function submit(event: FormEvent) {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    // The trimmed value is both checked and added to the cart: " SAVE " becomes "SAVE", while the
    // field keeps what was typed.
    const promoCode = code.trim();
    if (!promoCode || isChecking) return;
    // Removes the previous refusal first, so it isn't shown next to a code that is still being
    // checked.
    setError(undefined);
    setChecking(true);
    const { offer, refusal } = await validation.checkIfValidPromoCode({ promo_code: promoCode });
    // Reset before the outcome is handled, since after a refusal the form stays open and the guard
    // above would block the next attempt.
    setChecking(false);
    if (offer) {
      options.onSuccess?.();
      // Kept in the service rather than in local state, which is lost when the form unmounts.
      promoCodeService.setSuccessMessage(texts.promoCodeSuccessMessage);
      validation.addToCart(promoCode, offer);
      return close(offer);
    }
    setError(refusal);
    input.current?.focus();
  }

  // Enter and the button both end up in `submit`. `|| undefined` omits the attribute, as React
  // would render `false` as the text "false", which a plain `[data-phone]` selector still matches.
  return (
    <form className="promo-code-window" data-phone={isPhoneLook || undefined} onSubmit={(event) => void submit(event)}>
      {isPhoneLook ? (
        <WindowHeader onBack={leave}>{texts.addAPromoCode}</WindowHeader>
      ) : (
        <WindowHeader onClose={leave}>{texts.promoCode}</WindowHeader>
      )}
      <WindowBody>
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
      </WindowBody>
      <WindowButtons>
        <Button type="submit" loading={isChecking}>
          {isPhoneLook ? texts.apply : texts.submit}
        </Button>
      </WindowButtons>
    </form>
  );
});
