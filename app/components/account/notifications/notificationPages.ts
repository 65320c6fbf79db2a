/*
 * Supplies the router state for the notification settings, with a title in its data and
 * NotificationsPage wrapped in the shared account frame.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { accountPage } from '../frame/accountPage';
import { NotificationsPage } from './NotificationsPage';
import { texts } from './texts';

export default function notificationPages(): ReactStateDeclaration[] {
  return [
    {
      name: 'main.account.notifications',
      data: { title: texts.notificationPreferences },
      ...accountPage(NotificationsPage),
    },
  ];
}
