export interface AccountMenuItem {
  id: string;
  label: string;
  state: string;
  icon?: string;
}

/** The pages of the shopper's account, as menus list them. */
export const getAccountMenuItems = (): AccountMenuItem[] => [];
