/*
 * Fills a popover with an image, a title and two ways out, all worded by the membership settings.
 * The primary one is a link that also navigates to the offer page, while the secondary one merely
 * closes. Showing and hiding the popover itself is up to the parent.
 */
import { observer } from 'mobx-react-lite';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { getMembershipImage } from '../layout/getMembershipImage';
import { OfferBox } from '../layout/OfferBox';
import './TlExpressPopover.css';

/** Content of a popover that offers the membership. Both buttons call `onClose`. */
export const TlExpressPopover = observer(function TlExpressPopover({ onClose }: { onClose: () => void }) {
  const { get, lang } = useServices();
  // Renamed to `express` and `days` because these are the placeholder names the title is filled
  // with.
  const { name: express, placements, trialDays: days } = get(Membership).settings;
  const { image, membershipTitle, primaryButtonLabel, secondaryButtonLabel, subtitle } = placements.popover;
  return (
    <OfferBox className="tl-express-popover">
      <img src={getMembershipImage(image)} alt="" width="128" height="128" />
      <h2>{lang.templateAsString(membershipTitle, { days, express })}</h2>
      <div>
        <ButtonLink to="main.tlExpress" onClick={onClose}>
          {primaryButtonLabel}
        </ButtonLink>
        <Button variant="link" onClick={onClose}>
          {secondaryButtonLabel}
        </Button>
      </div>
      <small>{subtitle}</small>
    </OfferBox>
  );
});
