/** One of `sref`, `extLink` and `onClick` says where it leads. */
export interface AccountMenuItem {
  id?: string;
  label: string;
  /** Name of a state. */
  sref?: string;
  /** An address outside, or "gigya" for the hosted identity service's own screen. */
  extLink?: string;
  onClick?: () => void;
  /** The entry shows only while this is true. */
  ngIf?: () => boolean;
}

/** The pages of the shopper's account, as menus list them. */
export class AccountMenuService {
  getAccountMenuItems(): AccountMenuItem[] {
    return [];
  }
}
