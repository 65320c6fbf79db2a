/*
 * Tells the shopper in a dialog that the postal code isn't supported, and offers a link to another
 * shop and a cancel button. Only cancel calls `dismiss`; the link simply navigates. Both carry
 * analytics props with their own event name.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Links to another shop if this one doesn't serve the region. */
export const UnsupportedPostalCodeDialog = observer(function UnsupportedPostalCodeDialog({ dismiss }: DialogProps) {
  const { config } = useServices();
  const { cancel, continueToExternal, unsupportedPostalCodeModalBodyText, unsupportedPostalCodeModalHeaderText } =
    texts;
  const analytics = useAnalyticsProps();
  // Without `config.pbtLink`, cancel is the only button. It calls `dismiss` through an arrow
  // function so that the click event isn't passed on as an argument.
  return (
    <div className="error-modal">
      <DialogHeader inverse>{unsupportedPostalCodeModalHeaderText}</DialogHeader>
      <DialogBody>{unsupportedPostalCodeModalBodyText}</DialogBody>
      <DialogButtons direction="column">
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
      </DialogButtons>
    </div>
  );
});
