import { makeAutoObservable, observable } from 'mobx';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { NotificationSettings } from '../../../shared/records/notification';
import { deepEqual } from '../../../shared/util/functions';
import type { ClientConfig } from '../../../shell/config/config';
import type { Services } from '../../../shell/services';
import * as api from './notificationsApi';

export type NotificationGroup = ClientConfig['notificationLabels'][number];
type Entry = NotificationGroup['notifications'][number];

/** What the shopper wants to be told, as he chooses it. Nothing of it counts until it is saved. */
export class NotificationChoices {
  /** What the server has a switch for. */
  groups: readonly NotificationGroup[] = [];
  /** As the server had them last. */
  private settings: NotificationSettings | undefined = undefined;
  private readonly values = observable.map<string, boolean | string>();
  /** The switches for all of a group, by its name. */
  private readonly groupSwitches = observable.map<string, boolean>();

  constructor(
    private readonly services: Services,
    private readonly atRegistration = false,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  async load() {
    // A new account does without them.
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

  /** A new shopper is asked for less. */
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

  /** Who has refused everything of an outside sender can't be brought back here. */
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

  /** What has never come can't be saved. A new account goes on without. Answers whether nothing was chosen meanwhile. */
  async save() {
    if (!this.settings && this.atRegistration) return true;
    if (!this.settings) throw new Error('The settings have not been loaded');
    // Nobody else has chosen anything for an account that is being made.
    if (!this.atRegistration)
      this.mergeSettings((await fetchOptional(() => api.fetchSettings(this.services, true))) ?? {});
    const chosen = Object.fromEntries(this.values);
    await api.updateSettings(this.services, chosen);
    this.settings = chosen;
    return deepEqual(chosen, Object.fromEntries(this.values));
  }

  /** All of them are sent: what another device has switched since stays, unless it was switched here. */
  private mergeSettings(newest: NotificationSettings) {
    for (const [key, value] of this.values)
      if (value === this.settings?.[key]) this.values.set(key, newest[key] ?? value);
    for (const group of this.groups) this.updateGroupSwitch(group);
  }
}
