import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { useServices } from '../../shell/services';
import { ButtonLink } from '../kit/Button';

/** Leads back to the shop's goods, from a page that has none, or no more. */
export const ContinueShoppingLink = observer(function ContinueShoppingLink(
  look: Omit<ComponentProps<typeof ButtonLink>, 'to' | 'href'>,
) {
  const { config, mobileService } = useServices();
  const { desktop, mobile } = config.continueShoppingRedirect;
  return <ButtonLink {...look} to={mobileService.isMobile ? mobile : desktop} />;
});
