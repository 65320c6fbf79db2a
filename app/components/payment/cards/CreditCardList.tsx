/*
 * Renders saved cards as radio buttons with actions beside them. Marking and confirming are
 * separate steps: a radio reports the card through `onChange`, and the marked card then gets a
 * button that calls `onSelect`. The parent holds the selection and passes it back as
 * `selectedCreditCard`. Whether a card can be edited or deleted is worked out for each row from
 * its source, its status and the props.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useId } from 'react';
import { Button } from '../../../shared/kit/Button';
import { Radio } from '../../../shared/kit/Checkbox';
import { FontIcon } from '../../../shared/kit/Icon';
import { Tooltip } from '../../../shared/kit/Tooltip';
import { sameId } from '../../../shared/records/common';
import type { PaymentInstrument } from '../../../shared/records/payment';
import { useServices } from '../../../shell/services';
import './CreditCardList.css';
import { cardText, expiryText } from './cardText';
import { texts } from './texts';

interface CreditCardListProps {
  legend: ReactNode;
  hideLegend?: boolean;
  creditCards: readonly PaymentInstrument[];
  selectedCreditCard: PaymentInstrument | undefined;
  /** Another card is marked. */
  onChange: (card: PaymentInstrument) => void;
  /** The marked card is confirmed. */
  onSelect?: (card: PaymentInstrument) => void;
  /**
   * Without it no "Delete" button appears.
   */
  onDeleteClick?: (card: PaymentInstrument) => void;
  /** Label of a card. Default: "Visa ending in 4242". */
  getLabel?: (card: PaymentInstrument) => string;
  /** Label of the button that confirms the marked card. */
  selectLabel?: string;
  /** Renders actions for a card instead of the "Delete" button. */
  renderActions?: (card: PaymentInstrument, text: string) => ReactNode;
  /** Allows deleting the marked card. */
  allowDeleteOfSelected?: boolean;
  /**
   * Leaves the confirm button out instead of showing it disabled.
   */
  disableSelectButton?: boolean;
  /**
   * Affects the "Delete" button only; `renderActions` still runs.
   */
  disableDelete?: boolean;
  /**
   * Applies to the default label and has no effect on one from `getLabel`.
   */
  disableCardName?: boolean;
  includeExpiryDate?: boolean;
}

/** Radio list of cards. Cards from the Trellisco account can be used, but not deleted. */
export const CreditCardList = observer(function CreditCardList(props: CreditCardListProps) {
  const { legend, hideLegend, creditCards, selectedCreditCard, onChange, onSelect, onDeleteClick } = props;
  const services = useServices();
  // A unique group name keeps several lists on one page from clearing each other's radio buttons.
  const name = useId();
  return (
    <fieldset className="credit-card-list">
      <legend className={hideLegend ? 'visually-hidden' : undefined}>{legend}</legend>
      {creditCards.map((card) => {
        // Compares IDs, so the selected card may be a different object than the one in the list.
        const isSelected = sameId(card.ext_id, selectedCreditCard?.ext_id);
        const isLocked = card.source === 'trellisco';
        const text = props.getLabel?.(card) ?? cardText(services, card, !props.disableCardName);
        // Only an explicit `false` blocks a card. A missing status counts as editable.
        const isEditable = !isLocked && card.status !== false;
        // The marked card can't be deleted unless the parent allows it: with two editable cards,
        // just the unmarked one gets the button by default.
        const canDelete = !props.disableDelete && isEditable && (props.allowDeleteOfSelected || !isSelected);
        // If `renderActions` returns nothing for a card, the "Delete" button is used after all.
        // Locked cards get neither, and their lock disappears while they are marked.
        return (
          <div key={card.ext_id} className="credit-card" data-selected={isSelected || undefined}>
            <Radio
              name={name}
              className={isSelected ? 'credit-card-list-selected-card' : undefined}
              checked={isSelected}
              labelText={props.includeExpiryDate ? `${text} ${expiryText(services, card)}` : text}
              onChange={() => onChange(card)}
            />
            {isLocked && !isSelected && <LockIcon />}
            {(isEditable && props.renderActions?.(card, text)) ||
              (canDelete && onDeleteClick && (
                <Button variant="link" aria-label={`${texts.delete} ${text}`} onClick={() => onDeleteClick(card)}>
                  {texts.delete}
                </Button>
              ))}
            {isSelected && onSelect && !props.disableSelectButton && (
              <Button className="credit-card-select" onClick={() => onSelect(card)}>
                {props.selectLabel ?? texts.choosePaymentMethod}
              </Button>
            )}
          </div>
        );
      })}
    </fieldset>
  );
});

/** Explains why a card can't be changed. */
const LockIcon = observer(function LockIcon() {
  const { errorModalService, mobileService } = useServices();
  const showReason = () => void errorModalService.open(texts.creditCardLocked, texts.ok, undefined, texts.warning);
  // On mobile a tap opens the reason as a dialog and the tooltip is off. Elsewhere the tooltip
  // explains it and a click does nothing.
  const { isMobile } = mobileService;
  return (
    <Tooltip content={texts.creditCardLocked} disabled={isMobile}>
      <button
        type="button"
        className="credit-card-lock"
        aria-label={texts.aria.cardLocked}
        onClick={isMobile ? showReason : undefined}
      >
        <FontIcon className="icon-lock" />
      </button>
    </Tooltip>
  );
});
