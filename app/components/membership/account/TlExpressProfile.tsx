/*
 * Greets the shopper over the membership's image, with one text for trials and another for the
 * rest. Text, image and membership name come from the settings.
 */
import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { getGreetingTemplate } from '../layout/getGreetingTemplate';
import { getMembershipImage } from '../layout/getMembershipImage';
import './TlExpressProfile.css';

export const TlExpressProfile = observer(function TlExpressProfile({ username }: { username: string }) {
  const { express, get, lang } = useServices();
  const { name, placements } = get(Membership).settings;
  const { image, membershipText, trialText } = placements.profile;
  // Any status other than 'TRIAL', such as 'COUPON', gets `membershipText`. The username goes to
  // `getGreetingTemplate` as well as into the template's values.
  const text = express.getMembershipStatus() === 'TRIAL' ? trialText : membershipText;
  return (
    <p className="tl-express-profile" style={{ backgroundImage: `url("${getMembershipImage(image)}")` }}>
      <Markup html={lang.template(getGreetingTemplate(text, username), { user: username, name })} />
    </p>
  );
});
