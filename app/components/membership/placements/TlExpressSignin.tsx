import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { OfferBox } from '../layout/OfferBox';
import { TlExpressPoweredBy } from '../layout/TlExpressPoweredBy';
import './TlExpressSignin.css';

interface TlExpressSigninProps {
  title?: string;
  small?: boolean;
}

/** Membership benefits for the login form. */
export const TlExpressSignin = observer(function TlExpressSignin({ title, small }: TlExpressSigninProps) {
  const { get, lang } = useServices();
  const { name: express, placements, trialDays: days } = get(Membership).settings;
  const { signin } = placements;
  const heading = lang.templateAsString(title ?? signin.title, { express, days });
  return (
    <OfferBox className="tl-express-signin" aria-label={heading} data-small={small || undefined}>
      <strong>{heading}</strong>
      <span>{signin.subtitle}</span>
      <TlExpressPoweredBy small />
    </OfferBox>
  );
});
