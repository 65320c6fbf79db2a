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
  private readonly whole = observable.map<string, boolean>();

  constructor(
    private readonly services: Services,
    private readonly atRegistration = false,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  async load() {
    // A new account does without them.
    this.take(await api.fetchSettings(this.services, this.atRegistration));
  }

  private take(settings: NotificationSettings) {
    const hasValue = ({ key }: Entry) => settings[key] !== undefined && settings[key] !== null;
    const groups = this.services.config.notificationLabels.map((group) => ({
      ...group,
      notifications: group.notifications.filter(hasValue),
    }));
    for (const { key } of groups.flatMap(({ notifications }) => notifications))
      this.values.set(key, settings[key] ?? '');
    for (const group of groups) this.followEntries(group);
    this.groups = groups.filter((group) => this.shown(group).length);
    this.settings = settings;
  }

  /** A new shopper is asked for less. */
  shown({ notifications }: NotificationGroup) {
    return notifications.filter((entry) =>
      this.atRegistration ? entry.showAtRegistration : entry.showAtNotifications !== false,
    );
  }

  hasSwitchForAll({ hideToggleAllButton, layout, notifications }: NotificationGroup) {
    return !this.atRegistration && notifications.length > 1 && layout !== 'checkboxes' && !hideToggleAllButton;
  }

  isOn({ key }: Entry) {
    return this.values.get(key) === true;
  }

  /** Who has refused everything of an outside sender can't be brought back here. */
  isFixed({ key }: Entry) {
    return key.includes('responsys') && this.isRefused(key);
  }

  private isRefused(key: string) {
    return /none/i.test(String(this.values.get(key)));
  }

  isAllOn({ name }: NotificationGroup) {
    return this.whole.get(name) === true;
  }

  set(group: NotificationGroup, { key }: Entry, isOn: boolean) {
    this.values.set(key, isOn);
    this.followEntries(group);
  }

  setAll({ name, notifications }: NotificationGroup, isOn: boolean) {
    this.whole.set(name, isOn);
    for (const { key } of notifications) if (!this.isRefused(key)) this.values.set(key, isOn);
  }

  private followEntries({ name, notifications }: NotificationGroup) {
    const counted = notifications.filter(({ showAtNotifications }) => showAtNotifications !== false);
    this.whole.set(
      name,
      counted.every((entry) => this.isOn(entry)),
    );
  }

  /** What has never come can't be saved. A new account goes on without. Answers whether nothing was chosen meanwhile. */
  async save() {
    if (!this.settings && this.atRegistration) return true;
    if (!this.settings) throw new Error('The settings have not been loaded');
    // Nobody else has chosen anything for an account that is being made.
    if (!this.atRegistration) this.follow((await fetchOptional(() => api.fetchSettings(this.services, true))) ?? {});
    const chosen = Object.fromEntries(this.values);
    await api.updateSettings(this.services, chosen);
    this.settings = chosen;
    return deepEqual(chosen, Object.fromEntries(this.values));
  }

  /** All of them are sent: what another device has switched since stays, unless it was switched here. */
  private follow(newest: NotificationSettings) {
    for (const [key, value] of this.values)
      if (value === this.settings?.[key]) this.values.set(key, newest[key] ?? value);
    for (const group of this.groups) this.followEntries(group);
  }
}
