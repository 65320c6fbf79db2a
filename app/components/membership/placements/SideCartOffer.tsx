/*
 * Shows a clickable membership offer with a separate close button. The wording comes from the
 * membership settings and depends on whether the shopper can still get a trial. Closing
 * acknowledges the `sidecart` placement; hiding the offer afterwards is left to the code that
 * renders it.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { OfferBox } from '../layout/OfferBox';
import './SideCartOffer.css';
import { texts } from './texts';

/** Offers the membership in the side cart, until it is closed. */
export const SideCartOffer = observer(function SideCartOffer({ onClicked }: { onClicked: () => void }) {
  const { express, get, lang } = useServices();
  const membership = get(Membership);
  const { name, placements, trialDays: days } = membership.settings;
  const { membershipSubtitle, title, trialSubtitle } = placements.sidecart;
  const subtitle = express.getMembershipStatus() === 'TRIAL_ELIGIBLE' ? trialSubtitle : membershipSubtitle;
  // Title and subtitle may use the same two placeholders, so a text with `days` set to 14 reads as
  // a 14 day trial.
  const fill = (text: string) => lang.templateAsString(text, { express: name, days });
  // `void` keeps React from taking the result of `refresh` for a cleanup function.
  useEffect(() => void membership.refresh(), [membership]);
  return (
    <OfferBox className="tl-express-side-cart">
      <button type="button" className="tl-express-side-cart-offer" onClick={onClicked}>
        <strong>{fill(title)}</strong>
        <span>{fill(subtitle)}</span>
      </button>
      <Button
        variant="plain"
        size="small"
        round
        iconBefore="icon-close"
        aria-label={texts.aria.dismissExpressBanner}
        onClick={() => express.acknowledgePlacement('sidecart')}
      />
    </OfferBox>
  );
});
