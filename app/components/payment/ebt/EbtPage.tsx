/*
 * Shows the shopper's EBT card with a button to remove it, or to add one if there is none. What is
 * displayed comes from the observable fields of `ebtCardService`, so the page follows when a
 * dialog changes the card.
 */
import { observer } from 'mobx-react-lite';
import { LoadFailure } from '../../../shared/display/LoadFailure';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Button } from '../../../shared/kit/Button';
import { Card, CardTitle } from '../../../shared/kit/Card';
import { useServices } from '../../../shell/services';
import { texts } from '../../../shell/texts';
import { RemoveEbtCardDialog } from '../../account/frame/RemoveEbtCardDialog';
import { AddEbtCardDialog } from './AddEbtCardDialog';
import './EbtPage.css';

export const EbtPage = observer(function EbtPage() {
  const { ebtCardService, lang, modals } = useServices();
  const { lastFourEbtDigits: lastFourDigits, userHasEbtCard } = ebtCardService;
  const { add, EBTCardLabel, ebtCard, modalTitle, removeEBT } = texts.ebt;
  // The reply only tells that the request has succeeded. Without a card it is an empty record,
  // which is still truthy and so lets the "Add" button appear. A failure is shown only while no
  // card is known.
  const { value: reply, failure, retry } = useFetched('card', () => ebtCardService.getEbtCard());
  const open = userHasEbtCard
    ? () => modals.open(() => RemoveEbtCardDialog, {}, { label: removeEBT })
    : () => modals.open(() => AddEbtCardDialog, {}, { label: modalTitle });
  return (
    <Card className="ebt-card">
      <div>
        <CardTitle icon="icon-card">{ebtCard}</CardTitle>
        <p>{userHasEbtCard && lang.templateAsString(EBTCardLabel, { lastFourDigits })}</p>
      </div>
      {!userHasEbtCard && Boolean(failure) && <LoadFailure onRetry={retry} />}
      {(reply || userHasEbtCard) && (
        <Button variant="link" onClick={open}>
          {userHasEbtCard ? texts.remove : add}
        </Button>
      )}
    </Card>
  );
});
