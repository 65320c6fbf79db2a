/*
 * Declares the router state of the EBT page. `accountPage` is spread last, so its fields win over
 * equal names here.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { texts } from '../../../shell/texts';
import { accountPage } from '../../account/frame/accountPage';
import { EbtPage } from './EbtPage';

export default function ebtPages(): ReactStateDeclaration[] {
  return [{ name: 'main.account.snapEBT', data: { title: texts.ebt.EBTSNAP }, ...accountPage(EbtPage) }];
}
