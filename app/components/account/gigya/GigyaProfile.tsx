import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useServices } from '../../../shell/services';

/** The hosted identity service draws the profile here. */
export const GigyaProfile = observer(function GigyaProfile() {
  const { gigyaService } = useServices();
  useEffect(() => void gigyaService.gigyaInit('profile').catch(() => {}), [gigyaService]);
  return <div id="kovra-gigya-profile-edit" />;
});
