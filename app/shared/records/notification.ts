/** Notification settings by configured key. Strings that contain "none" are off. */
export type NotificationSettings = Record<string, boolean | string>;
