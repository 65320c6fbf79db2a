/*
 * Shows the text from the prop or, if that is missing, from the membership settings; an empty
 * string counts as given and suppresses the fallback.
 */
import { observer } from 'mobx-react-lite';
import { getImageUrl, TRELLISCO_LOGO } from '../../../shared/images/assets';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { texts } from '../texts';
import './TlExpressPoweredBy.css';

interface TlExpressPoweredByProps {
  poweredByText?: string;
  small?: boolean;
}

/** "Powered by" text with the Trellisco logo. */
export const TlExpressPoweredBy = observer(function TlExpressPoweredBy({
  poweredByText,
  small,
}: TlExpressPoweredByProps) {
  const { get } = useServices();
  // data-small becomes undefined instead of false, so React omits the attribute and a selector on
  // its mere presence doesn't match.
  return (
    <p className="tl-express__powered-by" data-small={small || undefined}>
      {poweredByText ?? get(Membership).settings.poweredByText}{' '}
      <img src={getImageUrl(TRELLISCO_LOGO)} alt={texts.trellisco.trellisco} height={small ? 20 : 30} />
    </p>
  );
});
