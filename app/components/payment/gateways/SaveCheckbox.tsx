/*
 * Renders a checkbox whose state is kept by the caller: `isSaved` comes in, and a click reports
 * the new value through `onChange`. With `card` the accessible name includes that card, which
 * tells several checkboxes apart; without it the visible label serves.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { texts } from './texts';

interface SaveCheckboxProps {
  id?: string;
  /** Label of the card. */
  card?: string;
  isSaved: boolean;
  onChange: (isSaved: boolean) => void;
}

/** Lets the shopper store a new card for later orders. */
export const SaveCheckbox = observer(function SaveCheckbox({ id, card, isSaved, onChange }: SaveCheckboxProps) {
  const { click } = useAnalyticsProps();
  return (
    <Checkbox
      id={id}
      labelText={texts.saveInProfile}
      aria-label={card && `${texts.save} ${card}`}
      checked={isSaved}
      onChange={({ target }) => onChange(target.checked)}
      {...click('save payment instrument checkbox', 'click')}
    />
  );
});
