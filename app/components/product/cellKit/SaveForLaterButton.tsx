import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { Popover } from '../../../shared/kit/Popover';
import { texts } from '../../lists/saved/texts';
import { AddToList, type AddToListProps } from './AddToList';

export type SaveForLaterButtonProps = Partial<AddToListProps>;

const ignore = () => {};

/** A heart, from which the lists open. */
export const SaveForLaterButton = observer(
  ({ onAdd = ignore, onEdit = ignore, onSelect = ignore, ...lists }: SaveForLaterButtonProps) => (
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
          aria-label={texts.aria.saveItemForLater}
        />
      )}
    >
      <AddToList {...lists} {...{ onAdd, onEdit, onSelect }} />
    </Popover>
  ),
);
