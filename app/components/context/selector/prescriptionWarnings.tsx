/*
 * Asks the shopper to confirm a pickup or location change that would take prescriptions out of the
 * cart. The `change` key selects the header, the body texts, the button labels and the analytics
 * name, so a new kind of change needs an entry in `CHANGES`, a full set of `cantChange…` texts and
 * its own wrapper component.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import type { ConfirmationProps } from '../../../shared/modals/confirmationModal';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Changes that require removing prescriptions, with the analytics names of their dialogs. */
const CHANGES = { Pickup: 'rxPickupChange modal', Location: 'rxChangeLocation modal' } as const;
type Change = keyof typeof CHANGES;

/** Resolves to true if the shopper agrees to remove the prescriptions from the cart. */
export function confirmPrescriptionRemoval({ confirmationModal }: Services, change: Change): Promise<boolean> {
  const title = texts.rx[`cantChange${change}Header`];
  return confirmationModal.open({ title }, change === 'Pickup' ? PickupWarning : LocationWarning);
}

/**
 * The wrappers fix `change`, because the modal passes only its own props. They may refer to
 * `Warning` before its declaration since they read it when rendering.
 */
const PickupWarning = (props: ConfirmationProps) => <Warning {...props} change="Pickup" />;
const LocationWarning = (props: ConfirmationProps) => <Warning {...props} change="Location" />;

/**
 * The answer lies in the value given to `close`, not in the key of the label: the `Confirm` text
 * passes false, the `Cancel` text true.
 */
const Warning = observer(function Warning({ change, title, close }: ConfirmationProps & { change: Change }) {
  const { rx } = texts;
  const analytics = useAnalyticsProps();
  return (
    <div className="error-modal">
      <DialogHeader inverse>{title}</DialogHeader>
      <DialogBody>
        <p>{rx[`cantChange${change}Text1`]}</p>
        <p>{rx[`cantChange${change}Text2`]}</p>
      </DialogBody>
      <DialogButtons direction="column">
        <Button fullWidth onClick={() => close(false)} {...analytics.click(`${CHANGES[change]} continue`, 'click')}>
          {rx[`cantChange${change}Confirm`]}
        </Button>
        <Button
          fullWidth
          variant="outline"
          onClick={() => close(true)}
          {...analytics.click(`${CHANGES[change]} cancel`, 'click')}
        >
          {rx[`cantChange${change}Cancel`]}
        </Button>
      </DialogButtons>
    </div>
  );
});
