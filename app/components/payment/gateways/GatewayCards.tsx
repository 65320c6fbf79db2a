/*
 * Lays out what a gateway form shows for the state of its `cards`: loading dots, a failure with a
 * retry, the stored cards, or the fields for a new one. The cards, the selection and the open form
 * belong to `cards`; this component only reads them and passes its callbacks on.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentProps, type ReactNode, useRef } from 'react';
import { Button } from '../../../shared/kit/Button';
import { LoadingDots } from '../../../shared/kit/Loading';
import { CreditCardList } from '../cards/CreditCardList';
import './GatewayCards.css';
import { LoadFailure } from '../../../shared/display/LoadFailure';
import { texts } from './texts';
import type { Cards } from './useCards';
import { useFormFocus } from './useFormFocus';
import { useScrollIntoView } from './useScrollIntoView';

type ListProps = ComponentProps<typeof CreditCardList>;

/**
 * The three omitted props are taken from `cards`, so a gateway can't set them. Its other list
 * props are optional and passed through.
 */
interface GatewayCardsProps extends Partial<Omit<ListProps, 'creditCards' | 'selectedCreditCard' | 'onChange'>> {
  cards: Cards;
  id?: string;
  className?: string;
  /** Id of the "Add card" button. */
  addId?: string;
  addLabel: string;
  /**
   * Replaces the default action, which is `cards.showForm(true)`. A gateway that passes its own
   * must open the form itself.
   */
  onAdd?: () => void;
  /** Buttons after the "Add card" button. */
  buttons?: ReactNode;
  /** Fields for a new card. They replace the list. */
  children: ReactNode;
}

/** Layout of a gateway form: the list of stored cards, or the fields for a new one. */
export const GatewayCards = observer(function GatewayCards(props: GatewayCardsProps) {
  // `list` is spread after the default legend and `allowDeleteOfSelected`, so a gateway can
  // override these.
  const { cards, id, className = '', addId, addLabel, onAdd, buttons, children, ...list } = props;
  // The list needs `loaded` and no open form, whereas the fields depend on `isAdding` alone and
  // stay mounted if the state changes.
  const { isAdding, isOpen, state } = cards;
  const container = useRef<HTMLDivElement>(null);
  useScrollIntoView(container, isOpen && state === 'loaded');
  useFormFocus(container, isAdding, cards.cards.length);
  return (
    <div ref={container} id={id} className={`gateway-cards ${className}`}>
      {state === 'loading' && <LoadingDots />}
      {state === 'failed' && <LoadFailure onRetry={cards.load} />}
      {state === 'loaded' && !isAdding && (
        <div id={id && `${id}_creditCardList`} className="gateway-cards-list">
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
