/** What a shopper is told, by the keys of the configuration. A text with "none" in it is a switch that is off. */
export type NotificationSettings = Record<string, boolean | string>;
