import { makeAutoObservable, observable } from 'mobx';
import type { ListItem } from '../../../shared/records/savedList';
import { generateConfigIdString } from '../../product/options/configurationText';

/** Unique per product and options. */
export const getLineKey = (item: ListItem) => `${item.store_product.id}-${generateConfigIdString(item)}`;

/** Selected lines of a saved list. */
export class SelectedLines {
  /** An observable map notifies per key, so that a change re-renders only one line. */
  private readonly keys = observable.map<string, true>();

  constructor() {
    makeAutoObservable(this);
  }

  has(item: ListItem) {
    return this.keys.has(getLineKey(item));
  }

  toggle(item: ListItem) {
    if (!this.keys.delete(getLineKey(item))) this.keys.set(getLineKey(item), true);
  }

  /** Replaces the selection. */
  select(items: readonly ListItem[]) {
    this.keys.replace(items.map((item) => [getLineKey(item), true]));
  }

  clear() {
    this.keys.clear();
  }
}
