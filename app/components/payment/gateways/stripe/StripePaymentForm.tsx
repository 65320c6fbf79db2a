import { observer } from 'mobx-react-lite';
import { Button } from '../../../../shared/kit/Button';
import type { CardPaymentType, PaymentInstrument } from '../../../../shared/records/payment';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { GatewayCards } from '../GatewayCards';
import { StripeForm } from './StripeForm';
import { texts } from './texts';
import { useStripeCards } from './useStripeCards';

export interface StripePaymentFormProps extends GatewayFormHost {
  /** The way to pay whose cards are shown and chosen. */
  authType?: CardPaymentType;
  hideTitle?: boolean;
  /** The look of the shop's maker. */
  useTlTheme?: boolean;
  addCardLabel?: string;
  /** Of the button that keeps a new card. */
  saveLabel?: string;
  enableCreditCardListBackground?: boolean;
  enableFormBackground?: boolean;
  /** Who has no card can leave the form for a new one too. */
  enableCancelFormButton?: boolean;
  onCancelFormClick?: () => void;
  onCreditCardSelect?: (chosen: { creditCard: PaymentInstrument; isByItself: boolean }) => void;
  /** The marked card is taken elsewhere on the page. */
  disableSelectButton?: boolean;
  /** Tells of a choice also when a card was added, or when the list has come. */
  enableCreditCardSelectAfterAdd?: boolean;
  requestUserPaymentOnFirstFetch?: boolean;
}

/** The shopper's cards to choose from, with a way to add one. */
export const StripePaymentForm = observer(function StripePaymentForm(props: StripePaymentFormProps) {
  const { addCardLabel = texts.addACard, addGiftCard, enableCancelFormButton, hideTitle, onCreditCardSelect } = props;
  const { cards, query, cancel, tellFailure } = useStripeCards(props);
  const classes = ['stripe-payment', cards.isAdding && 'showNewCardCt', props.useTlTheme && 'tl-theme'];
  return (
    <GatewayCards
      cards={cards}
      className={classes.filter(Boolean).join(' ')}
      isSolid={props.enableCreditCardListBackground}
      hideLegend={hideTitle}
      disableSelectButton={props.disableSelectButton}
      onSelect={onCreditCardSelect && ((creditCard) => onCreditCardSelect({ creditCard, isByItself: false }))}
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
          onAfterSave={cards.takeNew}
          onSaveError={tellFailure}
          onCancelFormClick={cards.cards.length || enableCancelFormButton ? cancel : undefined}
        />
      </section>
    </GatewayCards>
  );
});
