/*
 * Shows all saved lists with a form for a new one, as a table or, on phones, as a plain list of
 * links. Lists that are already known appear at once while a refresh runs; loading dots and the
 * text for "none" are only for the case that there are no lists. Both layouts share the delete
 * button, the link to a list and the item count, so they differ only in markup. Creating and
 * deleting go through the list service, whose `lists` the page observes.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
import { isRejected } from '../../../platform/http/apiFailure';
import { pluralize } from '../../../shared/filters/text';
import { focusOnMount } from '../../../shared/hooks/focus';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { LoadingDots } from '../../../shared/kit/Loading';
import { Table } from '../../../shared/kit/Table';
import { TextField } from '../../../shared/kit/TextField';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { SavedList } from '../../../shared/records/savedList';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { useFocusOnRemoval } from '../../cart/controls/useFocusOnRemoval';
import { ListAnnouncer } from './ListAnnouncer';
import './ListsPage.css';
import { texts } from './texts';

/** Page of all saved lists. */
export const ListsPage = observer(function ListsPage() {
  const { list, mobileService } = useServices();
  // The result is reduced to whether the refresh returned something. This keeps "still loading"
  // apart from "loaded and empty": the text that there are no lists needs a true value here, and
  // after a failure neither the text nor the dots show.
  const { value: isLoaded, failure } = useFetched('lists', async () => Boolean(await list.refresh(false)));
  const { lists } = list;
  return (
    <div className="saved-lists">
      <ListAnnouncer />
      <CreateList />
      {!lists.length && !isLoaded && !failure && <LoadingDots />}
      {!lists.length && isLoaded && <p>{texts.saveForLaterListsHaveNone}</p>}
      {lists.length > 0 && (mobileService.isMobile ? <PhoneLists lists={lists} /> : <ListsTable lists={lists} />)}
    </div>
  );
});

/** Button that is replaced by the form for a new list. */
const CreateList = observer(function CreateList() {
  const { analytics, list } = useServices();
  const { click } = useAnalyticsProps();
  // Undefined before the form was first opened, a string while it is open, and null after it was
  // closed. Only null moves the focus back to the button.
  const [name, setName] = useState<string | null>();

  // A blank name leaves the form open. Otherwise the form closes before the server answers, and it
  // opens again with the typed text only if `isRejected` holds for the failure; after other
  // failures it stays closed.
  function createList(event: FormEvent) {
    event.preventDefault();
    analytics.logEvent('accounts lists create list button', 'click');
    if (!name?.trim()) return;
    setName(null);
    list.create(name.trim()).catch((failure) => isRejected(failure) && setName(name));
  }

  if (typeof name !== 'string')
    return (
      <Button
        ref={name === null ? focusOnMount : undefined}
        variant="outline"
        iconBefore="icon-plus"
        {...click('accounts lists create new list button', 'click')}
        onClick={() => setName('')}
      >
        {texts.saveForLaterListCreateNew}
      </Button>
    );
  return (
    <form onSubmit={createList}>
      <TextField
        autoFocus
        className="new-list-name"
        label={texts.saveForLaterListName}
        hideLabel
        placeholder={texts.saveForLaterListName}
        maxLength={100}
        value={name}
        onChange={(event) => setName(event.target.value)}
      />
      <Button type="submit">{texts.saveForLaterListAdd}</Button>
      <Button variant="plain" onClick={() => setName(null)}>
        {texts.cancel}
      </Button>
    </form>
  );
});

/**
 * Counts lines, not pieces, and skips those with quantity 0: quantities of 2, 0 and 1 give a count
 * of 2.
 */
const formatItemCount = ({ items }: SavedList) => {
  const count = items.filter(({ quantity }) => quantity > 0).length;
  return `${count} ${pluralize(texts.savedItem, count)}`;
};

/**
 * Props that fit both `ButtonLink` and `StateLink`. The name `list_id` must match the parameter
 * that the state `list` reads in listPages.ts.
 */
function useDetailsLink({ id }: SavedList) {
  const { click } = useAnalyticsProps();
  return {
    to: 'list',
    params: { list_id: String(id) },
    ...click('accounts lists list details button', 'click'),
  };
}

/**
 * The button has only an icon, so its label names the list; otherwise all delete buttons would
 * sound the same to a screen reader.
 */
const DeleteButton = observer(function DeleteButton({ savedList }: { savedList: SavedList }) {
  const { list } = useServices();
  return (
    <Button
      variant="plain"
      round
      iconBefore="icon-delete"
      aria-label={`${texts.aria.deleteList} ${savedList.name}`}
      onClick={() => void list.remove(savedList)}
    />
  );
});

/**
 * The columns for deleting and for details have visually hidden headings, so that screen readers
 * can still name them.
 */
const ListsTable = observer(function ListsTable({ lists }: { lists: readonly SavedList[] }) {
  return (
    <Table>
      <thead>
        <tr>
          <th scope="col">
            <VisuallyHidden>{texts.remove}</VisuallyHidden>
          </th>
          <th scope="col">{texts.saveForLaterListName}</th>
          <th scope="col">{texts.items}</th>
          <th scope="col">
            <VisuallyHidden>{texts.details}</VisuallyHidden>
          </th>
        </tr>
      </thead>
      <tbody>
        {lists.map((list) => (
          <TableRow key={list.id} list={list} />
        ))}
      </tbody>
    </Table>
  );
});

/**
 * `list` is the record here, not the service of the same name. The row needs its own ref, because
 * deleting the list removes the focused button together with the row.
 */
const TableRow = observer(function TableRow({ list }: { list: SavedList }) {
  const link = useDetailsLink(list);
  const row = useFocusOnRemoval<HTMLTableRowElement>();
  return (
    <tr ref={row}>
      <td>
        <DeleteButton savedList={list} />
      </td>
      <th scope="row">{list.name}</th>
      <td>{formatItemCount(list)}</td>
      <td>
        <ButtonLink variant="outline" size="small" aria-label={`${list.name} ${texts.aria.listDetails}`} {...link}>
          {texts.details}
        </ButtonLink>
      </td>
    </tr>
  );
});

/**
 * Works without `observer`: the service tracks `lists` by reference, and `ListsPage`, which reads
 * it, renders again when the array is replaced.
 */
const PhoneLists = ({ lists }: { lists: readonly SavedList[] }) => (
  <ul>
    {lists.map((list) => (
      <PhoneRow key={list.id} list={list} />
    ))}
  </ul>
);

/**
 * The delete button stays outside the link, since a button inside a link is invalid HTML and a
 * click on it would also open the list.
 */
const PhoneRow = observer(function PhoneRow({ list }: { list: SavedList }) {
  const link = useDetailsLink(list);
  const row = useFocusOnRemoval<HTMLLIElement>();
  return (
    <li ref={row}>
      <DeleteButton savedList={list} />
      <StateLink {...link}>
        <span>
          {list.name} <VisuallyHidden>{texts.aria.listDetails}</VisuallyHidden>
          <small>{formatItemCount(list)}</small>
        </span>
        <FontIcon className="icon-chevron-right" />
      </StateLink>
    </li>
  );
});
