import { observer } from 'mobx-react-lite';
import { Button } from '../../../../shared/kit/Button';
import type { CardPaymentType, PaymentInstrument } from '../../../../shared/records/payment';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { GatewayCards } from '../GatewayCards';
import { StripeForm } from './StripeForm';
import { texts } from './texts';
import { useStripeCards } from './useStripeCards';

export interface StripePaymentFormProps extends GatewayFormHost {
  /** Payment type of the cards. */
  authType?: CardPaymentType;
  hideTitle?: boolean;
  /** Trellisco's theme. */
  useTlTheme?: boolean;
  addCardLabel?: string;
  /** Label of the button that saves a new card. */
  saveLabel?: string;
  enableFormBackground?: boolean;
  /** Shows "Cancel" even if there is no stored card. */
  enableCancelFormButton?: boolean;
  onCancelFormClick?: () => void;
  onCreditCardSelect?: (chosen: { creditCard: PaymentInstrument; isAutomatic: boolean }) => void;
  /** The page has its own button for confirming the marked card. */
  disableSelectButton?: boolean;
  /** Also calls `onCreditCardSelect` after a card was added or the list has loaded. */
  enableCreditCardSelectAfterAdd?: boolean;
  requestUserPaymentOnFirstFetch?: boolean;
}

/** Stored cards and a form for new ones. */
export const StripePaymentForm = observer(function StripePaymentForm(props: StripePaymentFormProps) {
  const { addCardLabel = texts.addACard, addGiftCard, enableCancelFormButton, hideTitle, onCreditCardSelect } = props;
  const { cards, query, cancel, reportFailure } = useStripeCards(props);
  const classes = ['stripe-payment', cards.isAdding && 'showNewCardCt', props.useTlTheme && 'tl-theme'];
  return (
    <GatewayCards
      cards={cards}
      className={classes.filter(Boolean).join(' ')}
      hideLegend={hideTitle}
      disableSelectButton={props.disableSelectButton}
      onSelect={onCreditCardSelect && ((creditCard) => onCreditCardSelect({ creditCard, isAutomatic: false }))}
      onDeleteClick={(card) => void cards.remove(card)}
      addLabel={addCardLabel}
      buttons={
        addGiftCard && (
          <Button variant="outline" iconBefore="icon-plus" onClick={addGiftCard}>
            {texts.giftCardHeader}
          </Button>
        )
      }
    >
      <section className="gateway-new">
        {!hideTitle && <h3>{texts.addNewCard}</h3>}
        <StripeForm
          query={query}
          saveLabel={props.saveLabel ?? texts.continue}
          enableSolidBackground={props.enableFormBackground}
          isOpen={props.lastEditMode}
          onAfterSave={cards.selectNewCard}
          onSaveError={reportFailure}
          onCancelFormClick={cards.cards.length || enableCancelFormButton ? cancel : undefined}
        />
      </section>
    </GatewayCards>
  );
});
