import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { useServices } from '../../shell/services';
import { ButtonLink } from '../kit/Button';

/** Link back to the products, as configured for phone and desktop. */
export const ContinueShoppingLink = observer(function ContinueShoppingLink(
  look: Omit<ComponentProps<typeof ButtonLink>, 'to' | 'href'>,
) {
  const { config, mobileService } = useServices();
  const { desktop, mobile } = config.continueShoppingRedirect;
  return <ButtonLink {...look} to={mobileService.isMobile ? mobile : desktop} />;
});
