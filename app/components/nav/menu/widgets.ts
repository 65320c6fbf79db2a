// What the header of the retailer's web site may hold, fetched with the first that it does.
export { ShoppingSelectorNav } from '../context/ShoppingSelectorNav';
export { KovraSearchNav } from '../searchBox/KovraSearchNav';
export { HeaderUserMenu } from '../userMenu/HeaderUserMenu';
export { MobileHeaderHomeButton, NavToggleButton } from './buttons';
export { CategoriesMenu } from './CategoriesMenu';
export { CartTotalLabel, FirstNameLabel, StoreidLabel } from './labels';
export { NavCart, ShoppingContextIcon } from './NavCart';
