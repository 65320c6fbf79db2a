/*
 * Shows one button for each configured provider and runs the login of the one that is clicked.
 * `logInWith` tells the parent about the start, waits for `SocialSignOnService` and reports a
 * failure as text. A success isn't reported to the parent through a callback.
 */
import { observer } from 'mobx-react-lite';
import { ApiFailure } from '../../../platform/http/apiFailure';
import { getErrorText } from '../../../shared/forms/errorText';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import type { LoginContext } from '../login/loginContexts';
import { SocialSignOnService } from '../login/socialSignOnService';
import { texts } from './texts';

interface SocialSignOnProps {
  context?: LoginContext;
  /**
   * Called for each attempt before the login itself begins.
   */
  onStart: () => void;
  onFailure: (text: string) => void;
}

/** Login buttons of the external providers. */
export const SocialSignOn = observer(function SocialSignOn({ context, onStart, onFailure }: SocialSignOnProps) {
  const { config, get, userAnalytics } = useServices();
  // A provider's `fullLabel` wins. Without one the two labels are joined, as in "Continue with
  // Google".
  const { actionLabel, providers } = config.socialSignOn;

  async function logInWith(provider_id: string) {
    onStart();
    // Does nothing outside the loyalty onboarding.
    const log = (success: boolean) => {
      if (context === 'loyaltyOnboarding') userAnalytics.logUserLoyaltyOnboardingSocialSignOn({ success, provider_id });
    };
    try {
      await get(SocialSignOnService).handleSocialSignOn(provider_id);
      log(true);
    } catch (reason) {
      // Comes before the kinds of failure are told apart, so a cancelled login is logged as
      // unsuccessful too.
      log(false);
      // Other errors mean that the shopper has cancelled the login.
      if (reason instanceof ApiFailure || !(reason instanceof Error)) onFailure(getErrorText(reason));
    }
  }

  return (
    <>
      <div className="account-form-or">{texts.or}</div>
      {providers.map(({ id, label, fullLabel }) => (
        <Button
          key={id}
          id={`login-social-provider-${id}`}
          variant="outline"
          fullWidth
          onClick={() => void logInWith(id)}
        >
          {fullLabel || `${actionLabel} ${label}`}
        </Button>
      ))}
    </>
  );
});
