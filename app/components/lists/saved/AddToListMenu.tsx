/*
 * Shows the shopper's lists with a toggle for each and a form that creates a new one. Opening the
 * menu refreshes the lists, and the rows redraw from the `list` service as it changes. A row adds
 * or removes the products depending on whether they are in that list, while the form creates a
 * list with the products in one call. The menu stays open after either, so several lists can be
 * changed in a row.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useRef, useState } from 'react';
import { isRejected } from '../../../platform/http/apiFailure';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { LoadingDots } from '../../../shared/kit/Loading';
import { TextField } from '../../../shared/kit/TextField';
import type { SavedList } from '../../../shared/records/savedList';
import { useServices } from '../../../shell/services';
import type { AddToListProps } from './AddToList';
import { ListAnnouncer } from './ListAnnouncer';
import { getProduct } from './listItems';
import { texts } from './texts';

interface MenuProps extends AddToListProps {
  /**
   * Called by the close buttons and by the edit links, which lead away to the page of a list.
   */
  onClose: () => void;
}

/** Menu of the shopper's lists. A click adds the products to a list or removes them. */
export const AddToListMenu = observer(function AddToListMenu(props: MenuProps) {
  const { list, mobileService } = useServices();
  // Decides where the close button goes: an icon in the header on mobile, a text button at the end
  // elsewhere.
  const { isMobile } = mobileService;
  // Another device may have created a list.
  useEffect(() => void list.refresh().catch(() => {}), [list]);
  return (
    <div className="add-to-list-menu">
      <ListAnnouncer />
      <header>
        <h2>{texts.saveForLater}</h2>
        {isMobile && (
          <Button
            variant="plain"
            round
            iconBefore="icon-close"
            aria-label={texts.aria.modalClose}
            onClick={props.onClose}
          />
        )}
      </header>
      {list.lists.length > 0 && (
        <ul>
          {list.lists.map((savedList) => (
            <ListRow key={savedList.id} {...props} savedList={savedList} />
          ))}
        </ul>
      )}
      <NewListForm {...props} />
      {!isMobile && (
        <Button variant="plain" size="small" fullWidth onClick={props.onClose}>
          {texts.close}
        </Button>
      )}
    </div>
  );
});

const ListRow = observer(function ListRow({ savedList, ...props }: MenuProps & { savedList: SavedList }) {
  const { configuration, isExternalRoutesDisabled, onClose, products, toggleStyle } = props;
  const { analytics, list } = useServices();
  const { click } = useAnalyticsProps();
  // Drives both the checkmark and the direction of the next click, so the two can't disagree.
  const isInList = list.itemsInList(products, savedList, configuration);

  function addOrRemoveItems() {
    // `aria-disabled` doesn't stop clicks as `disabled` would, so the handler has to ignore them
    // itself while a change of this list is running.
    if (savedList.isSyncing) return;
    // Returns before the analytics call, so that removals aren't logged as saves.
    if (isInList) return void list.removeItems(products, savedList, configuration);
    void list.addItems(products, savedList, configuration);
    // Sent without waiting for the result of `addItems`. If several products are added together,
    // the event names the first one only.
    analytics.logSegmentEvent('store.save_for_later', {
      product_id: products[0] && getProduct(products[0])?.id,
      list_name: savedList.name,
      source: toggleStyle === 'icon' ? 'productTile' : 'productDetail',
    });
  }

  // While the list is syncing, the dots take the place of the checkmark. The edit link passes the
  // id as a string, because it becomes a route parameter.
  return (
    <li>
      <button
        type="button"
        // `disabled` would drop the focus, and Escape would no longer close the menu.
        aria-disabled={savedList.isSyncing}
        {...click('add product/s to list', 'click')}
        onClick={addOrRemoveItems}
      >
        <span className="add-to-list-mark">
          {savedList.isSyncing ? (
            <LoadingDots />
          ) : (
            isInList && <FontIcon className="icon-checkmark" label={texts.aria.addedToList} />
          )}
        </span>
        {savedList.name}
      </button>
      {!isExternalRoutesDisabled && (
        <ButtonLink
          variant="link"
          size="small"
          to="list"
          params={{ list_id: String(savedList.id) }}
          aria-label={`${texts.edit} ${savedList.name}`}
          onClick={onClose}
        >
          {texts.edit}
        </ButtonLink>
      )}
    </li>
  );
});

const NewListForm = observer(function NewListForm({ configuration, products }: MenuProps) {
  const { analytics, list, mobileService } = useServices();
  // Needed to put the focus back after creating a list.
  const field = useRef<HTMLInputElement>(null);
  const [name, setName] = useState('');
  const [isCreating, setCreating] = useState(false);

  async function createNewList(event: FormEvent) {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    analytics.logEvent('add product/s to new list', 'submit');
    setCreating(true);
    // Success and failure both end as a value, so the code below goes on in either case. Success
    // gives false and clears the field; if `isRejected` returns true for the failure, the typed
    // name stays and can be corrected.
    const isNameRejected = await list.create(name.trim(), products, configuration).then(() => false, isRejected);
    if (!isNameRejected) setName('');
    // Has to come before the focus call: the field is enabled by the next render, which is why
    // that call waits for a timer.
    setCreating(false);
    // The field loses the focus while it is disabled.
    if (!mobileService.isMobile) setTimeout(() => field.current?.focus());
  }

  // A name of blanks trims to an empty string and keeps the submit button disabled. While a list
  // is being created, the field is locked, so the name can't change underway.
  return (
    <form onSubmit={createNewList}>
      <TextField
        ref={field}
        label={texts.createANewList}
        placeholder={texts.enterNewListName}
        disabled={isCreating}
        value={name}
        onChange={(event) => setName(event.target.value)}
      />
      <Button
        type="submit"
        round
        iconBefore="icon-plus"
        aria-label={texts.aria.createList}
        disabled={!name.trim()}
        loading={isCreating}
      />
    </form>
  );
});
