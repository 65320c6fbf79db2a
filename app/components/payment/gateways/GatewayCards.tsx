import { observer } from 'mobx-react-lite';
import { type ComponentProps, type ReactNode, useRef } from 'react';
import { Button } from '../../../shared/kit/Button';
import { LoadingDots } from '../../../shared/kit/Loading';
import { CreditCardList } from '../cards/CreditCardList';
import './GatewayCards.css';
import { LoadFailure } from './LoadFailure';
import { texts } from './texts';
import type { Cards } from './useCards';
import { useScrollIntoView } from './useScrollIntoView';
import { useFormFocus } from './useFormFocus';

type ListProps = ComponentProps<typeof CreditCardList>;

interface GatewayCardsProps extends Partial<Omit<ListProps, 'creditCards' | 'selectedCreditCard' | 'onChange'>> {
  cards: Cards;
  id?: string;
  className?: string;
  /** Of the button that asks for a new card. */
  addId?: string;
  addLabel: string;
  onAdd?: () => void;
  /** Behind that button. */
  buttons?: ReactNode;
  /** On a ground of its own. */
  isSolid?: boolean;
  /** Takes a new card. The others don't show meanwhile. */
  children: ReactNode;
}

/** The form of a gateway: the shopper's cards to choose from, or what takes a new one. */
export const GatewayCards = observer(function GatewayCards(props: GatewayCardsProps) {
  const { cards, id, className = '', addId, addLabel, onAdd, buttons, isSolid, children, ...list } = props;
  const { isAdding, isOpen, state } = cards;
  const container = useRef<HTMLDivElement>(null);
  useScrollIntoView(container, isOpen && state === 'loaded');
  useFormFocus(container, isAdding);
  return (
    <div ref={container} id={id} className={`gateway-cards ${className}`}>
      {state === 'loading' && <LoadingDots />}
      {state === 'failed' && <LoadFailure onRetry={cards.load} />}
      {state === 'loaded' && !isAdding && (
        <div id={id && `${id}_creditCardList`} className="gateway-cards-list" data-solid={isSolid || undefined}>
          {cards.cards.length > 0 && (
            <CreditCardList
              legend={texts.selectACard}
              allowDeleteOfSelected
              {...list}
              creditCards={cards.cards}
              selectedCreditCard={cards.selected}
              onChange={cards.choose}
            />
          )}
          <div className="gateway-buttons">
            <Button id={addId} variant="outline" iconBefore="icon-plus" onClick={onAdd ?? (() => cards.showForm(true))}>
              {addLabel}
            </Button>
            {buttons}
          </div>
        </div>
      )}
      {isAdding && children}
    </div>
  );
});
