import { makeAutoObservable, observable } from 'mobx';
import type { ListItem } from '../../../shared/records/savedList';
import { generateConfigIdString } from '../../product/options/configurationText';

/** Unique per product and options. */
export const getLineKey = (item: ListItem) => `${item.store_product.id}-${generateConfigIdString(item)}`;

/** Selected lines of a saved list. */
export class SelectedLines {
  /** State of the checkbox that selects all lines. */
  hasAll = false;
  /** An observable map notifies per key, so that a change re-renders only one line. */
  private readonly keys = observable.map<string, true>();

  constructor() {
    makeAutoObservable(this);
  }

  has(item: ListItem) {
    return this.keys.has(getLineKey(item));
  }

  toggle(item: ListItem, items: readonly ListItem[]) {
    if (!this.keys.delete(getLineKey(item))) this.keys.set(getLineKey(item), true);
    this.hasAll = this.keys.size === items.filter(({ quantity }) => quantity > 0).length;
  }

  /** Selects the given items or none. */
  selectAll(isOn: boolean, items: readonly ListItem[]) {
    this.clear();
    this.hasAll = isOn;
    if (isOn) for (const item of items) this.keys.set(getLineKey(item), true);
  }

  clear() {
    this.keys.clear();
    this.hasAll = false;
  }
}
