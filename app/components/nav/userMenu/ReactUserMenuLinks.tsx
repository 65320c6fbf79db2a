import { UserMenuLinks } from './UserMenuLinks';

/** `UserMenuLinks` for markup, where all attributes are strings. */
export const ReactUserMenuLinks = ({ showIcons, showLogout }: Record<string, string>) => (
  <UserMenuLinks showIcons={showIcons !== 'false'} showLogout={showLogout !== 'false'} />
);
