import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { Alert } from '../../../../shared/kit/Alert';
import { Button } from '../../../../shared/kit/Button';
import { LoadingDots } from '../../../../shared/kit/Loading';
import type { CardPaymentType, PaymentInstrument } from '../../../../shared/records/payment';
import { CreditCardList } from '../../cards/CreditCardList';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { useIntoView } from '../useIntoView';
import { StripeForm } from './StripeForm';
import './StripePaymentForm.css';
import { texts } from './texts';
import { useStripeCards } from './useStripeCards';

export interface StripePaymentFormProps extends GatewayFormHost {
  /** The way to pay whose cards are shown and chosen. */
  authType?: CardPaymentType;
  hideTitle?: boolean;
  /** The look of the shop's maker. */
  useTlTheme?: boolean;
  addCardLabel?: string;
  enableCreditCardListBackground?: boolean;
  enableFormBackground?: boolean;
  /** Who has no card can leave the form for a new one too. */
  enableCancelFormButton?: boolean;
  onCancelFormClick?: () => void;
  onCreditCardSelect?: (chosen: { creditCard: PaymentInstrument; isByItself: boolean }) => void;
  /** Tells of a choice also when a card was added, or when the list has come. */
  enableCreditCardSelectAfterAdd?: boolean;
  requestUserPaymentOnFirstFetch?: boolean;
}

/** The shopper's cards to choose from, with a way to add one. */
export const StripePaymentForm = observer(function StripePaymentForm(props: StripePaymentFormProps) {
  const { addCardLabel = texts.addACard, addGiftCard, enableCancelFormButton, hideTitle, onCreditCardSelect } = props;
  const { cards, selected, state, isAdding, query, ...act } = useStripeCards(props);
  const container = useRef<HTMLDivElement>(null);
  useIntoView(container, props.lastEditMode && state === 'loaded');

  const classes = ['stripe-payment', isAdding && 'showNewCardCt', props.useTlTheme && 'tl-theme'];
  return (
    <div ref={container} className={classes.filter(Boolean).join(' ')}>
      {state === 'loading' && <LoadingDots />}
      {state === 'failed' && (
        <Alert type="error">
          {texts.defaultErrorMessage}{' '}
          <Button variant="link" onClick={act.load}>
            {texts.tryAgain}
          </Button>
        </Alert>
      )}
      {cards.length > 0 && !isAdding && (
        <div className="stripe-card-list" data-solid={props.enableCreditCardListBackground || undefined}>
          <CreditCardList
            legend={texts.selectACard}
            hideLegend={hideTitle}
            creditCards={cards}
            selectedCreditCard={selected}
            allowDeleteOfSelected
            onChange={act.choose}
            onSelect={onCreditCardSelect && ((creditCard) => onCreditCardSelect({ creditCard, isByItself: false }))}
            onDeleteClick={(card) => void act.remove(card)}
          />
          <div className="stripe-payment-buttons">
            <Button variant="outline" iconBefore="icon-plus" onClick={() => act.showForm(true)}>
              {addCardLabel}
            </Button>
            {addGiftCard && (
              <Button variant="outline" iconBefore="icon-plus" onClick={addGiftCard}>
                {texts.giftCardHeader}
              </Button>
            )}
          </div>
        </div>
      )}
      {isAdding && (
        <section className="stripe-new-card">
          {!hideTitle && <h3>{texts.addNewCard}</h3>}
          <StripeForm
            query={query}
            saveLabel={texts.continue}
            enableSolidBackground={props.enableFormBackground}
            isOpen={props.lastEditMode}
            onAfterSave={act.takeNew}
            onSaveError={act.tellFailure}
            onCancelFormClick={cards.length || enableCancelFormButton ? act.cancel : undefined}
          />
        </section>
      )}
    </div>
  );
});
