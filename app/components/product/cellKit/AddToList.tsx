/*
 * Renders a panel of shopping lists with a form for creating another one. The parent owns the
 * lists, their selection and both loading states; the only state kept here is the text typed into
 * the name field. Clicks and submissions go out through the callbacks, and their effect becomes
 * visible when the parent passes new props.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentProps, type FormEvent, useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { LoadingDots } from '../../../shared/kit/Loading';
import { TextField } from '../../../shared/kit/TextField';
import { texts as listTexts } from '../../lists/saved/texts';
import '../../lists/saved/AddToList.css';

/**
 * The native `onSelect` of a `div` is left out because the callback of that name takes a list id
 * instead of an event.
 */
export interface AddToListProps extends Omit<ComponentProps<'div'>, 'onSelect'> {
  lists?: readonly { id: string; name: string; selected: boolean; loading?: boolean }[];
  /**
   * Receives just the id, for selected and unselected lists alike, so the parent has to work out
   * whether to add or remove.
   */
  onSelect: (id: string) => void;
  onEdit: (id: string) => void;
  /** Called with the name of the new list. */
  onAdd: (name: string) => void;
  onAddLoading?: boolean;
  i18n?: Partial<Record<'title' | 'edit' | 'addListPlaceholder', string>>;
}

/** Shows lists to add the product to, and a field to create one. The callbacks do the work. */
export const AddToList = observer(function AddToList(props: AddToListProps) {
  const { i18n, lists = [], onAdd, onAddLoading, onEdit, onSelect, ...panel } = props;
  const { saveForLater: title, edit, enterNewListName: addListPlaceholder } = listTexts;
  // Spread last, so the given texts replace the defaults one by one. The field's label and the
  // submit button's accessible name are read from `listTexts` directly and can't be changed this
  // way.
  const texts = { title, edit, addListPlaceholder, ...i18n };
  const [name, setName] = useState('');

  function submit(event: FormEvent) {
    // Without this the browser would submit the form itself and load a page. The field is
    // `required`, so an empty name doesn't get this far.
    event.preventDefault();
    onAdd(name);
    // Clears the field at once, without waiting for the parent to finish creating the list.
    setName('');
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  }

  return (
    <div {...panel} className={`add-to-list-menu kit-cell-lists ${panel.className ?? ''}`}>
      <h2>{texts.title}</h2>
      {lists.length > 0 && (
        <ul>
          {lists.map(({ id, loading, name: listName, selected }) => (
            <li key={id}>
              <button type="button" aria-pressed={selected} onClick={() => onSelect(id)}>
                <span className="add-to-list-mark">
                  {loading ? <LoadingDots /> : selected && <FontIcon className="icon-checkmark" />}
                </span>
                {listName}
              </button>
              <Button
                variant="link"
                color="secondary"
                size="small"
                aria-label={`${texts.edit} ${listName}`}
                onClick={() => onEdit(id)}
              >
                {texts.edit}
              </Button>
            </li>
          ))}
        </ul>
      )}
      <form onSubmit={submit}>
        <TextField
          name="listName"
          label={listTexts.createANewList}
          hideLabel
          placeholder={texts.addListPlaceholder}
          required
          autoFocus
          value={name}
          onChange={(event) => setName(event.target.value)}
        />
        <Button
          type="submit"
          color="highlight"
          round
          iconBefore="icon-plus"
          aria-label={listTexts.aria.createList}
          loading={onAddLoading}
        />
      </form>
    </div>
  );
});
