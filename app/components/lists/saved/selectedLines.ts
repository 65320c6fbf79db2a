import { makeAutoObservable, observable } from 'mobx';
import type { ListItem } from '../../../shared/records/savedList';
import { generateConfigIdString } from '../../product/options/configurationText';

/** Two lines of one product differ in what was chosen for it. */
export const getLineKey = (item: ListItem) => `${item.store_product.id}-${generateConfigIdString(item)}`;

/** The lines of a saved list that the shopper has ticked. */
export class SelectedLines {
  /** The box for all of them. */
  hasAll = false;
  /** A map tells only those who ask for the key: a change draws one line. */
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

  /** Those that can be had, or none. */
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
