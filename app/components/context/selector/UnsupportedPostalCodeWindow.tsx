/*
 * Shows the message about an unsupported postal code with the `Window` parts of the kit. The
 * shopper can follow the configured link or cancel, and only cancelling calls `dismiss`. The two
 * actions are distinguished in the analytics by their event names.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { WindowBody, WindowButtons, WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Sends shoppers whom this shop will never serve to one that does. */
export const UnsupportedPostalCodeWindow = observer(function UnsupportedPostalCodeWindow({ dismiss }: WindowProps) {
  const { config } = useServices();
  const { cancel, continueToExternal, unsupportedPostalCodeModalBodyText, unsupportedPostalCodeModalHeaderText } =
    texts;
  const analytics = useAnalyticsProps();
  // The link depends on `config.pbtLink`: if it is empty or not set, the shopper can read the
  // message and cancel, but isn't led anywhere. `dismiss` is called without arguments, so the
  // caller gets no value.
  return (
    <div className="error-modal">
      <WindowHeader inverse>{unsupportedPostalCodeModalHeaderText}</WindowHeader>
      <WindowBody>{unsupportedPostalCodeModalBodyText}</WindowBody>
      <WindowButtons direction="column">
        {config.pbtLink && (
          <ButtonLink fullWidth href={config.pbtLink} {...analytics.click('unsupported modal continue', 'click')}>
            {continueToExternal}
          </ButtonLink>
        )}
        <Button
          fullWidth
          variant="outline"
          onClick={() => dismiss()}
          {...analytics.click('unsupported modal cancel', 'click')}
        >
          {cancel}
        </Button>
      </WindowButtons>
    </div>
  );
});
