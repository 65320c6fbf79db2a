import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { greeting } from '../look/greeting';
import { membershipImage } from '../look/membershipImage';
import './TlExpressProfile.css';

/** Greets the member. */
export const TlExpressProfile = observer(function TlExpressProfile({ username }: { username: string }) {
  const services = useServices();
  const { express, get, lang } = services;
  const { name, placements } = get(Membership).settings;
  const { image, membershipText, trialText } = placements.profile;
  const text = express.getMembershipStatus() === 'TRIAL' ? trialText : membershipText;
  return (
    <p className="tl-express-profile" style={{ backgroundImage: `url("${membershipImage(services, image)}")` }}>
      <Markup html={lang.template(greeting(text, username), { user: username, name })} />
    </p>
  );
});
