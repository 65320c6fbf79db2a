import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { UserMenuLinks } from './UserMenuLinks';

/** `UserMenuLinks` for markup, where all attributes are strings. */
export const ReactUserMenuLinks = observer(function ReactUserMenuLinks({
  showIcons,
  showLogout,
}: Record<string, string>) {
  const { express } = useServices();
  return (
    <UserMenuLinks tlExpressService={express} showIcons={showIcons !== 'false'} showLogout={showLogout !== 'false'} />
  );
});
