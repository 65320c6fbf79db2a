/*
 * Renders the membership promotion from the `popover` placement in the membership settings,
 * wrapped in `MembershipLook` for its colours. The caller supplies the service that records the
 * acknowledgement, a function that turns the image name into a URL, and a callback for clicks.
 * Both buttons run the same handler, which records first and then calls back.
 */
import type { MouseEvent } from 'react';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import type { User } from '../../../shared/records/user';
import { type Services, useServices } from '../../../shell/services';
import { Membership } from '../../membership/express/membership';
import { MembershipLook } from './MembershipLook';
import './TlExpressPopover.css';

interface TlExpressPopoverProps {
  tlExpressService: Services['express'];
  user?: User;
  loadImage: (name: string) => string;
  onButtonClick: (event: MouseEvent) => void;
}

/** Offers the membership, until it has been seen. */
export function TlExpressPopover({ tlExpressService, loadImage, onButtonClick }: TlExpressPopoverProps) {
  const { get, lang } = useServices();
  const { mainPage, name, placements, trialDays } = get(Membership).settings;
  const { image, membershipTitle, primaryButtonLabel, secondaryButtonLabel, subtitle } = placements.popover;

  // Following the link counts as having seen the offer, just as declining it does. The event is
  // passed on, so the caller can still act on the click itself.
  function acknowledge(event: MouseEvent) {
    tlExpressService.acknowledgePlacement('popover');
    onButtonClick(event);
  }

  return (
    <MembershipLook>
      <section className="tl-express-popover">
        <img src={loadImage(image)} alt="" width="128" height="128" />
        <h2>{lang.templateAsString(membershipTitle, { days: trialDays, express: name })}</h2>
        <div>
          <ButtonLink href={`/${mainPage.urlName}`} onClick={acknowledge}>
            {primaryButtonLabel}
          </ButtonLink>
          <Button variant="link" onClick={acknowledge}>
            {secondaryButtonLabel}
          </Button>
        </div>
        <small>{subtitle}</small>
      </section>
    </MembershipLook>
  );
}
