/*
 * Renders an icon button whose popover holds the panel with the shopper's lists. Props other than
 * `product` and the callbacks go to the panel, not to the button.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { Popover } from '../../../shared/kit/Popover';
import { texts } from '../../lists/saved/texts';
import { AddToList, type AddToListProps } from './AddToList';

export interface SaveForLaterButtonProps extends Partial<AddToListProps> {
  /** Name and size, for the accessible name. */
  product?: string;
}

/**
 * The panel requires its callbacks while they are optional here, so a missing one becomes a click
 * without effect.
 */
const noop = () => {};

/** A heart icon that opens `AddToList` in a popover. */
export const SaveForLaterButton = observer(
  ({ product, onAdd = noop, onEdit = noop, onSelect = noop, ...lists }: SaveForLaterButtonProps) => (
    <Popover
      label={texts.aria.saveItemForLater}
      align="end"
      trigger={(trigger) => (
        <Button
          {...trigger}
          className="kit-cell-icon"
          variant="link"
          round
          iconBefore="icon-heart"
          aria-label={[texts.aria.saveItemForLater, product].filter(Boolean).join(': ')}
        />
      )}
    >
      <AddToList {...lists} {...{ onAdd, onEdit, onSelect }} />
    </Popover>
  ),
);
