/*
 * Renders the forms for changing card numbers and for adding a card, both built on one shared
 * `NumberForm`. Config, device and the shopper's present cards decide which of them appear.
 * `NumberForm` checks the typed number and passes it to `onSave`, which leads to the `changes`
 * object handed in by the page. The outcome of a save is not shown here but in the notice that the
 * page renders from the same object.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, type ReactNode, useRef, useState } from 'react';
import { FormButtons } from '../../../shared/forms/FormButtons';
import { Button } from '../../../shared/kit/Button';
import { Table } from '../../../shared/kit/Table';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import { texts as accountTexts } from '../../account/texts';
import { texts } from './texts';
import type { CardChanges } from './useCardChanges';

interface CardsProps {
  changes: CardChanges;
}

/** Form for changing the numbers of existing cards. */
export const EditCards = observer(function EditCards({ changes }: CardsProps) {
  const { config, mobileService, userService } = useServices();
  const { isMobile } = mobileService;
  const { loyaltyCards } = userService;
  const [first] = loyaltyCards;
  const { aria, enterCardNumber, linked, loyaltyCard, loyaltyCardId, loyaltyCardType, primary, save } = texts;
  const isEditable = config.loyalty.enableLoyaltyNumberEditing;
  const hasSeveral = config.hasMultipleLoyaltyCards;
  // There is nothing to edit without a card. If number editing is disabled, the component still
  // appears on larger screens for retailers with multiple cards, whereas a phone gets nothing.
  if (!first || !(isEditable || (hasSeveral && !isMobile))) return null;
  // With a single card, its form stands alone and the table with types and linked cards is
  // skipped.
  if (!hasSeveral)
    return (
      <NumberForm
        label={isMobile ? enterCardNumber : `${aria.enter} ${loyaltyCard}`}
        number={first.card_number}
        onSave={(number) => changes.changeNumber(first, number)}
      >
        {save}
      </NumberForm>
    );
  return (
    <Table>
      <thead>
        <tr>
          <th scope="col">{loyaltyCardType}</th>
          <th scope="col">
            {loyaltyCard} {loyaltyCardId}
          </th>
        </tr>
      </thead>
      <tbody>
        {loyaltyCards.map((card) => (
          <tr key={card.card_number}>
            <td>{card.primary_card ? primary : linked}</td>
            <td>
              {card.primary_card ? (
                <NumberForm
                  label={`${loyaltyCard} ${loyaltyCardId}`}
                  hideLabel
                  number={card.card_number}
                  maxLength={isMobile ? null : config.loyaltyCardMaxLength}
                  onSave={(number) => changes.changeNumber(card, number)}
                >
                  {save}
                </NumberForm>
              ) : (
                card.card_number
              )}
            </td>
          </tr>
        ))}
      </tbody>
    </Table>
  );
});

/** Form for adding a card, if the retailer allows it. */
export const AddCard = observer(function AddCard({ changes }: CardsProps) {
  const { config, mobileService, userService } = useServices();
  const { isMobile } = mobileService;
  // Decided by the primary card, not by the length of the list. It selects the wording of heading
  // and button, and once a primary card exists the form remains only if multiple cards are
  // allowed.
  const isFirst = !userService.getPrimaryLoyaltyCard();
  if (config.loyalty.disableAddCard || !(isFirst || config.hasMultipleLoyaltyCards)) return null;
  const { add, aria, beAssignedDigitalCard, link, linkAdditional, loyaltyCard, loyaltyCardPlaceholder } = texts;
  const label = `${aria.enter} ${loyaltyCard}`;
  return (
    <section>
      <h2>
        {isFirst ? link : linkAdditional} {loyaltyCard} :
      </h2>
      <NumberForm
        label={label}
        placeholder={isMobile ? label : `${aria.enter} ${loyaltyCardPlaceholder || loyaltyCard}`}
        hasFreeFormat={isMobile}
        maxLength={isMobile ? null : config.loyaltyCardMaxLength}
        onSave={changes.addCard}
        more={
          config.showAssignCardButton &&
          isFirst && (
            <Button type="submit" variant="outline">
              {beAssignedDigitalCard}
            </Button>
          )
        }
      >
        {isFirst ? add : link} Card
      </NumberForm>
    </section>
  );
});

interface NumberFormProps {
  label: string;
  hideLabel?: boolean;
  placeholder?: string;
  number?: string;
  /**
   * Null and undefined both leave the length unlimited.
   */
  maxLength?: number | null;
  /** Skips the check of the number's format; the server validates it. */
  hasFreeFormat?: boolean;
  /**
   * Should resolve even if saving fails, as the functions of `useCardChanges` do: the form awaits
   * it, and a rejection would leave the button in its loading state.
   */
  onSave: (number: string) => Promise<void>;
  /** Label of the submit button. */
  children: ReactNode;
  more?: ReactNode;
}

const NumberForm = observer(function NumberForm(props: NumberFormProps) {
  // What remains in `labels` (label, hideLabel, placeholder) goes to the text field as it is.
  const { number = '', maxLength, hasFreeFormat, onSave, children, more, ...labels } = props;
  const { loyaltyCardPattern } = useServices().config;
  // `number` is only the initial value, so a later change of the prop does not replace the typed
  // text. In the table the rows are keyed by card number, so a changed number mounts a fresh form
  // there.
  const [typed, setTyped] = useState(number);
  const [isInvalid, setInvalid] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const field = useRef<HTMLInputElement>(null);

  async function submit(event: FormEvent) {
    event.preventDefault();
    const value = typed.trim();
    // The group makes the anchors apply to the whole pattern. With `\d{4}|\d{6}` and no group,
    // `^\d{4}|\d{6}$` would accept '12345678', because its first four digits match. In free
    // format, a value that is not empty is enough.
    const isValid = hasFreeFormat ? value : new RegExp(`^(?:${loyaltyCardPattern})$`).test(value);
    setInvalid(!isValid);
    // Invalid input never reaches `onSave`; the focus returns to the field for correction.
    if (!isValid) return field.current?.focus();
    setSaving(true);
    await onSave(value);
    setSaving(false);
  }

  return (
    <form className="loyalty-number" noValidate onSubmit={(event) => void submit(event)}>
      <TextField
        {...labels}
        ref={field}
        required
        inputMode="numeric"
        autoComplete="off"
        maxLength={maxLength ?? undefined}
        value={typed}
        error={isInvalid && accountTexts.requiredForm.houseAccountInvalid}
        onChange={({ target }) => setTyped(target.value)}
      />
      <FormButtons>
        <Button type="submit" loading={isSaving}>
          {children}
        </Button>
        {more}
      </FormButtons>
    </form>
  );
});
