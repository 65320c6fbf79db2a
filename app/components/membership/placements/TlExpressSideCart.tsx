/*
 * Renders the side cart offer without deciding anything about it: the parent supplies the handlers
 * and may replace the texts. Whether the shopper is eligible for a trial is not checked here, so a
 * parent that wants trial wording has to pass it in.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { OfferBox } from '../layout/OfferBox';
import { texts } from './texts';
import './TlExpressSideCart.css';

interface TlExpressSideCartProps {
  /**
   * Replaces the title from the settings and may contain the same placeholders, `express` and
   * `days`. An empty string is kept as it is.
   */
  title?: string;
  subtitle?: string;
  onClicked: () => void;
  /**
   * Closing only informs the parent; nothing is acknowledged or hidden here.
   */
  onClosed: () => void;
}

/** Membership offer below the cart. */
export const TlExpressSideCart = observer(function TlExpressSideCart({
  title,
  subtitle,
  onClicked,
  onClosed,
}: TlExpressSideCartProps) {
  const { get, lang } = useServices();
  const { name: express, placements, trialDays: days } = get(Membership).settings;
  const { sidecart } = placements;
  const fill = (text: string) => lang.templateAsString(text, { express, days });
  return (
    <OfferBox className="tl-express-side-cart">
      <button type="button" className="tl-express-side-cart-offer" onClick={onClicked}>
        <strong>{fill(title ?? sidecart.title)}</strong>
        <span>{fill(subtitle ?? sidecart.membershipSubtitle)}</span>
      </button>
      <Button
        variant="plain"
        size="small"
        round
        iconBefore="icon-close"
        aria-label={texts.aria.dismissExpressBanner}
        onClick={onClosed}
      />
    </OfferBox>
  );
});
