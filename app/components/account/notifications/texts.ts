/*
 * Defines the messages of the notification page on top of the parent texts, with a placeholder for
 * the group name.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    notificationsNotSaved: 'Unable to update notifications',
    notificationsSaved: 'Saved changes successfully',
    toggleAllNotifications: 'Subscribe to All ${name} Notifications',
  },
  parentTexts,
);
