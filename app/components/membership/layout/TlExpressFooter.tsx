/*
 * Builds the footer from two switches: showText controls the terms and showImage the picture named
 * in the membership settings. The logo needs both, because it sits inside the text block: showText
 * = true with showImage = false leaves just the terms.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { getMembershipImage } from './getMembershipImage';
import { Terms } from './Terms';
import { TlExpressPoweredBy } from './TlExpressPoweredBy';
import './TlExpressFooter.css';

/** Footer of the membership pages: logo, terms and image. */
export const TlExpressFooter = observer(function TlExpressFooter({
  showImage = true,
  showText = true,
}: {
  showImage?: boolean;
  showText?: boolean;
}) {
  const services = useServices();
  const { footer } = services.get(Membership).settings;
  return (
    <footer className="tl-express-footer">
      {showText && (
        <div>
          {showImage && <TlExpressPoweredBy />}
          <Terms />
        </div>
      )}
      {showImage && <img src={getMembershipImage(footer.image)} alt="" />}
    </footer>
  );
});
