import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { DesktopSelector } from './DesktopSelector';
import { PhoneSelector } from './PhoneSelector';

/** The way to the shopping selector for headers of the retailer's web site. */
export const ShoppingSelectorNav = observer(() =>
  useServices().mobileService.isMobile ? <PhoneSelector /> : <DesktopSelector />,
);
