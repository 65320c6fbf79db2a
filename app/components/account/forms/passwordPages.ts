/*
 * Declares the router state for changing the password; the result of `accountPage` is spread last,
 * so it wins over equal keys.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { accountPage } from '../frame/accountPage';
import { PasswordChangePage } from './PasswordChangePage';
import { texts } from './texts';

export default function passwordPages(): ReactStateDeclaration[] {
  return [
    {
      name: 'main.account.passwordChange',
      data: { title: texts.changePassword },
      ...accountPage(PasswordChangePage),
    },
  ];
}
