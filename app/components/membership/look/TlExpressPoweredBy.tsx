/*
 * Renders a line of text followed by the logo, taking the text from the membership settings unless
 * the caller passes one.
 */
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { texts } from '../texts';
import './TlExpressPoweredBy.css';

interface TlExpressPoweredByProps {
  /**
   * Prefix of the class name: the default gives `tl-express__powered-by`.
   */
  baseCssClass?: string;
  /**
   * An empty string counts as given and suppresses the settings' text.
   */
  poweredByText?: string;
  small?: boolean;
}

/** Names the membership's maker. */
export function TlExpressPoweredBy({ baseCssClass = 'tl-express', poweredByText, small }: TlExpressPoweredByProps) {
  const { get, utilService } = useServices();
  return (
    <p className={`${baseCssClass}__powered-by`} data-small={small || undefined}>
      {poweredByText ?? get(Membership).settings.poweredByText}{' '}
      <img
        src={utilService.loadAssetImage('images/tl-express/trellisco-logo-30px.png')}
        alt={texts.trellisco.trellisco}
        height={small ? 20 : 30}
      />
    </p>
  );
}
