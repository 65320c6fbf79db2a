import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    notificationsNotSaved: 'Unable to update notifications',
    notificationsSaved: 'Saved changes successfully',
    toggleAllNotifications: 'Subscribe to All ${name} Notifications',
  },
  above,
);
