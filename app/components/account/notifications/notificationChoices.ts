import { dequal } from 'dequal';
import { makeAutoObservable, observable } from 'mobx';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { NotificationSettings } from '../../../shared/records/notification';
import type { ClientConfig } from '../../../shell/config/config';
import type { Services } from '../../../shell/services';
import * as api from './notificationsApi';

export type NotificationGroup = ClientConfig['notificationLabels'][number];
type Entry = NotificationGroup['notifications'][number];

/** Unsaved notification settings. */
export class NotificationChoices {
  /** Configured groups, without settings that the server doesn't return. */
  groups: readonly NotificationGroup[] = [];
  /** The last known server state. */
  private settings: NotificationSettings | undefined = undefined;
  private readonly values = observable.map<string, boolean | string>();
  /** State of each group's "all" switch, by group name. */
  private readonly groupSwitches = observable.map<string, boolean>();

  constructor(
    private readonly services: Services,
    private readonly atRegistration = false,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  async load() {
    // `quiet` for a registration, which works without the settings.
    this.setSettings(await api.fetchSettings(this.services, this.atRegistration));
  }

  private setSettings(settings: NotificationSettings) {
    const hasValue = ({ key }: Entry) => settings[key] !== undefined && settings[key] !== null;
    const groups = this.services.config.notificationLabels.map((group) => ({
      ...group,
      notifications: group.notifications.filter(hasValue),
    }));
    for (const { key } of groups.flatMap(({ notifications }) => notifications))
      this.values.set(key, settings[key] ?? '');
    for (const group of groups) this.updateGroupSwitch(group);
    this.groups = groups.filter((group) => this.getVisibleEntries(group).length);
    this.settings = settings;
  }

  /** Returns the entries for the registration or for the account page. */
  getVisibleEntries({ notifications }: NotificationGroup) {
    return notifications.filter((entry) =>
      this.atRegistration ? entry.showAtRegistration : entry.showAtNotifications !== false,
    );
  }

  hasGroupSwitch({ hideToggleAllButton, layout, notifications }: NotificationGroup) {
    return !this.atRegistration && notifications.length > 1 && layout !== 'checkboxes' && !hideToggleAllButton;
  }

  isOn({ key }: Entry) {
    return this.values.get(key) === true;
  }

  /** True for external senders from which the shopper has unsubscribed. The shop can't subscribe him again. */
  isDisabled({ key }: Entry) {
    return key.includes('responsys') && this.isOptedOut(key);
  }

  private isOptedOut(key: string) {
    return /none/i.test(String(this.values.get(key)));
  }

  isAllOn({ name }: NotificationGroup) {
    return this.groupSwitches.get(name) === true;
  }

  set(group: NotificationGroup, { key }: Entry, isOn: boolean) {
    this.values.set(key, isOn);
    this.updateGroupSwitch(group);
  }

  setAll({ name, notifications }: NotificationGroup, isOn: boolean) {
    this.groupSwitches.set(name, isOn);
    for (const { key } of notifications) if (!this.isOptedOut(key)) this.values.set(key, isOn);
  }

  private updateGroupSwitch({ name, notifications }: NotificationGroup) {
    const entries = notifications.filter(({ showAtNotifications }) => showAtNotifications !== false);
    this.groupSwitches.set(
      name,
      entries.every((entry) => this.isOn(entry)),
    );
  }

  /**
   * Resolves to false if a setting was changed while the request was pending. Rejects if the settings were not loaded,
   * except in a registration.
   */
  async save() {
    if (!this.settings && this.atRegistration) return true;
    if (!this.settings) throw new Error('The settings have not been loaded');
    // For a new account there are no changes of other devices.
    if (!this.atRegistration)
      this.mergeSettings((await fetchOptional(() => api.fetchSettings(this.services, true))) ?? {});
    const sent = Object.fromEntries(this.values);
    await api.updateSettings(this.services, sent);
    this.settings = sent;
    return dequal(sent, Object.fromEntries(this.values));
  }

  /** Keeps changes of other devices, because the request contains all settings. */
  private mergeSettings(serverSettings: NotificationSettings) {
    for (const [key, value] of this.values)
      if (value === this.settings?.[key]) this.values.set(key, serverSettings[key] ?? value);
    for (const group of this.groups) this.updateGroupSwitch(group);
  }
}
