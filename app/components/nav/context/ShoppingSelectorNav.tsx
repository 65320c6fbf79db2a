import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { DesktopSelector } from './DesktopSelector';
import { PhoneSelector } from './PhoneSelector';

/** Opens the shopping selector from the header of the retailer's web site. */
export const ShoppingSelectorNav = observer(() =>
  useServices().mobileService.isMobile ? <PhoneSelector /> : <DesktopSelector />,
);
