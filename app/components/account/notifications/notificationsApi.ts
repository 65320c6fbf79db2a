/*
 * Reads and writes the notification settings as one record at a single endpoint, using the `http`
 * member of the given services.
 */
import type { NotificationSettings } from '../../../shared/records/notification';
import type { Services } from '../../../shell/services';

const PATH = ['user', 'notifications'];

export const fetchSettings = ({ http }: Services, quiet: boolean) =>
  http.request<NotificationSettings>('GET', PATH, { quiet });

/** The page shows errors. */
export const updateSettings = ({ http }: Services, body: NotificationSettings) =>
  http.request<unknown>('PUT', PATH, { body, quiet: true });
