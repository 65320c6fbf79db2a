/*
 * Lets the shopper enter a gift card code and redeem it through `Membership`. The dialog has two
 * views: the form, which stays open with an error if redeeming fails, and a confirmation with the
 * new end date, which replaces it after success.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
import { isRejected } from '../../../platform/http/apiFailure';
import { getErrorText } from '../../../shared/forms/errorText';
import { Button } from '../../../shared/kit/Button';
import { TextField } from '../../../shared/kit/TextField';
import { Markup } from '../../../shared/markup/Markup';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { formatLongDate } from '../express/dates';
import { Membership } from '../express/membership';
import { MembershipMessages } from '../express/messages';
import { ExpressDialog } from '../layout/ExpressDialog';
import { getMembershipImage } from '../layout/getMembershipImage';
import { texts } from './texts';

/** Redeems a gift card for a year of membership. */
export const GiftCardDialog = observer(function GiftCardDialog({ close, dismiss }: DialogProps) {
  const { express, get, lang, mobileService } = useServices();
  const membership = get(Membership);
  const { modalSignupFlow, name, promotionTermsUrl, termsAndConditions } = membership.settings;
  const { redeemGiftCard, startShoppingCTA, welcomeToTlExpressText } = texts.tlExpress;
  const [code, setCode] = useState('');
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState('');
  const [isRedeemed, setRedeemed] = useState(false);

  // Sends the code and waits for the outcome. Both outcomes are handled inside `then`, so the
  // promise resolves after a failed request too and the busy state ends either way.
  async function redeem(event: FormEvent) {
    // Keeps the browser from submitting the form itself, which would reload the page.
    event.preventDefault();
    // Pressing Enter can submit the form as well, so the check doesn't rely on the button. A
    // submit during a running request is ignored, so the code isn't sent twice.
    if (isBusy || !code) return;
    setBusy(true);
    // Removes the error of the previous attempt before the new request. Typing doesn't clear it.
    setError('');
    await membership.redeemGiftCard(code).then(
      () => {
        // Earlier messages about the plan are outdated.
        get(MembershipMessages).dismissMessage();
        // Switches to the confirmation. There is no way back to the form in this dialog.
        setRedeemed(true);
      },
      (failure) => setError(isRejected(failure) ? redeemGiftCard.redeemFailedMessage : getErrorText(failure)),
    );
    // Reached after success and failure, so the shopper can correct a code and try again.
    setBusy(false);
  }

  // Closing this view by its frame calls `dismiss`, while the button calls `close`. A caller
  // therefore can't conclude from a dismissal that no card was redeemed.
  if (isRedeemed) {
    // Read from `express` while rendering, not from the result of the request, so it shows the
    // subscription stored there.
    const endDate = formatLongDate(express.userCurrentSubscription?.subscription?.end_date);
    return (
      <ExpressDialog title={redeemGiftCard.giftCardRedeemedSuccessfully} onClose={() => dismiss()}>
        <img
          src={getMembershipImage(modalSignupFlow.successImage)}
          alt={texts.aria.successStarsBadge}
          width="200"
          height="120"
        />
        <p>{lang.templateAsString(welcomeToTlExpressText, { programName: name })}</p>
        <p>
          <Markup html={lang.template(redeemGiftCard.yourPlanEnds, { endDate })} />
        </p>
        <Button fullWidth onClick={() => close()}>
          {startShoppingCTA}
        </Button>
      </ExpressDialog>
    );
  }
  // The field isn't focused automatically on iOS. The submit button stays disabled until a code is
  // entered.
  return (
    <ExpressDialog title={redeemGiftCard.title} onClose={() => dismiss()}>
      <form className="express-window-buttons" onSubmit={(event) => void redeem(event)}>
        <TextField
          id="express-gift-card-redeem"
          label={redeemGiftCard.enterGiftCardPlaceHolder}
          hideLabel
          placeholder={redeemGiftCard.enterGiftCardPlaceHolder}
          autoComplete="off"
          autoFocus={!mobileService.isIOS()}
          value={code}
          error={error}
          onChange={({ currentTarget }) => setCode(currentTarget.value)}
        />
        <Button type="submit" loading={isBusy} disabled={!code}>
          {redeemGiftCard.redeemButtonCTA}
        </Button>
      </form>
      <a href={promotionTermsUrl} target="_blank" rel="noopener noreferrer">
        {termsAndConditions.label}
      </a>
    </ExpressDialog>
  );
});
