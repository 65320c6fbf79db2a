/*
 * Renders a short membership notice from the settings, with nothing to click.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { OfferBox } from '../layout/OfferBox';
import { TlExpressPoweredBy } from '../layout/TlExpressPoweredBy';

/** Membership benefits for the login form. */
export const TlExpressSignin = observer(function TlExpressSignin() {
  const { get, lang } = useServices();
  const { name: express, placements, trialDays: days } = get(Membership).settings;
  const { subtitle, title } = placements.signin;
  // Filled once and used twice, as the visible title and as the label of the box, so that both
  // stay the same. The subtitle is shown unfilled, so placeholders in it would appear literally.
  const heading = lang.templateAsString(title, { express, days });
  return (
    <OfferBox className="tl-express-signin" aria-label={heading}>
      <strong>{heading}</strong>
      <span>{subtitle}</span>
      <TlExpressPoweredBy small />
    </OfferBox>
  );
});
