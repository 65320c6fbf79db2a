import { useServices } from '../../../shell/services';
import { DesktopSelector } from './DesktopSelector';
import { PhoneSelector } from './PhoneSelector';

/** The way to the shopping selector for headers of the retailer's web site. */
export const ShoppingSelectorNav = () =>
  useServices().mobileService.isMobile ? <PhoneSelector /> : <DesktopSelector />;
