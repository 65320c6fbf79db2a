import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { getMembershipImage } from '../layout/getMembershipImage';
import { OfferBox } from '../layout/OfferBox';
import './TlExpressPopover.css';

interface TlExpressPopoverProps {
  image?: string;
  title?: string;
  subtitle?: string;
  primaryButtonLabel?: string;
  secondaryButtonLabel?: string;
  /** Link target of the first button. */
  primaryPage?: string;
  onPrimaryButtonClicked?: () => void;
  onSecondaryButtonClicked?: () => void;
  /** If false, the popover traps the focus. */
  isNonModal?: boolean;
}

/** Popover that offers the membership. The caller handles the buttons. */
export const TlExpressPopover = observer(function TlExpressPopover({
  isNonModal,
  primaryPage,
  ...overrides
}: TlExpressPopoverProps) {
  const services = useServices();
  const { get, lang, utilService } = services;
  const { name: express, placements, trialDays: days } = get(Membership).settings;
  const { popover } = placements;
  const { image, primaryButtonLabel, secondaryButtonLabel, subtitle, title } = {
    ...popover,
    title: popover.membershipTitle,
    ...overrides,
  };
  const box = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (isNonModal || !box.current) return;
    box.current.focus();
    return utilService.trapFocusOn(box.current);
  }, [isNonModal, utilService]);

  return (
    <OfferBox className="tl-express-popover">
      <div ref={box} tabIndex={isNonModal ? undefined : -1}>
        <img src={getMembershipImage(services, image)} alt="" width="128" height="128" />
        <h2>{lang.templateAsString(title, { days, express })}</h2>
        <div>
          {primaryPage ? (
            <ButtonLink to={primaryPage} onClick={overrides.onPrimaryButtonClicked}>
              {primaryButtonLabel}
            </ButtonLink>
          ) : (
            <Button onClick={overrides.onPrimaryButtonClicked}>{primaryButtonLabel}</Button>
          )}
          <Button variant="link" onClick={overrides.onSecondaryButtonClicked}>
            {secondaryButtonLabel}
          </Button>
        </div>
        <small>{subtitle}</small>
      </div>
    </OfferBox>
  );
});
