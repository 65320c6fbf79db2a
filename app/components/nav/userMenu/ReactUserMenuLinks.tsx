import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { UserMenuLinks } from './UserMenuLinks';

/** The account's links for markup, whose attributes are texts. */
export const ReactUserMenuLinks = observer(function ReactUserMenuLinks({
  showIcons,
  showLogout,
}: Record<string, string>) {
  const { express } = useServices();
  return (
    <UserMenuLinks tlExpressService={express} showIcons={showIcons !== 'false'} showLogout={showLogout !== 'false'} />
  );
});
