import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useServices } from '../../../shell/services';

/** Container for the profile screen of the hosted identity service. */
export const GigyaProfile = observer(function GigyaProfile() {
  const { gigyaService } = useServices();
  useEffect(() => void gigyaService.gigyaInit('profile').catch(() => {}), [gigyaService]);
  return <div id="kovra-gigya-profile-edit" />;
});
