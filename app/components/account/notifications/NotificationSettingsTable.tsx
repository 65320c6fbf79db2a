/*
 * Renders notification groups as fieldsets of switches or checkboxes on top of a
 * `NotificationChoices` store. The hook creates and loads the store, the table draws its groups,
 * and each control writes its change straight back to it. Nothing reaches the server until the
 * caller runs `choices.save()`.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { Checkbox, Switch } from '../../../shared/kit/Checkbox';
import { Tooltip } from '../../../shared/kit/Tooltip';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { NotificationChoices, type NotificationGroup } from './notificationChoices';
import './NotificationSettingsTable.css';
import { texts } from './texts';

/** State of the table. The caller saves it with `choices.save()`. */
export function useNotificationChoices(atRegistration?: boolean) {
  const services = useServices();
  // The initializer runs only on the first render, so unsaved choices survive re-renders and a
  // later change of `atRegistration` has no effect.
  const [choices] = useState(() => new NotificationChoices(services, atRegistration));
  useEffect(() => {
    // After a failed load `groups` stays empty and the table shows nothing. A later `save()` then
    // rejects, or resolves to true at registration.
    choices.load().catch(() => {});
  }, [choices]);
  return choices;
}

interface TableProps {
  choices: NotificationChoices;
  showGroupTitles?: boolean;
}

/** Switches for emails, text messages and push notifications. */
export const NotificationSettingsTable = observer(function NotificationSettingsTable(props: TableProps) {
  const { choices, showGroupTitles } = props;
  // `group.name` is both the React key and the key of the group's switch state, so names must be
  // unique.
  return choices.groups.map((group) => (
    <fieldset key={group.name} className="notification-group">
      <legend className={showGroupTitles ? undefined : 'visually-hidden'}>{group.name}</legend>
      <Entries choices={choices} group={group} />
      {group.subNote && (
        <p>
          <Markup html={group.subNote} />
        </p>
      )}
    </fieldset>
  ));
});

/**
 * A separate observer, so toggling an entry re-renders its group and not the whole table.
 */
const Entries = observer(function Entries({
  choices,
  group,
}: {
  choices: NotificationChoices;
  group: NotificationGroup;
}) {
  const { lang } = useServices();
  // Any layout other than `checkboxes`, including none, gets switches.
  const Control = group.layout === 'checkboxes' ? Checkbox : Switch;
  return (
    <>
      {choices.hasGroupSwitch(group) && (
        <div>
          <Switch
            labelText={lang.templateAsString(texts.toggleAllNotifications, { name: group.name })}
            checked={choices.isAllOn(group)}
            onChange={({ target }) => choices.setAll(group, target.checked)}
          />
        </div>
      )}
      {choices.getVisibleEntries(group).map((entry) => (
        <div key={entry.key}>
          <Control
            labelText={entry.label}
            checked={choices.isOn(entry)}
            disabled={choices.isDisabled(entry)}
            onChange={({ target }) => choices.set(group, entry, target.checked)}
          />
          {entry.moreLabel && (
            <Tooltip content={<Markup html={entry.moreText} />}>
              <Button variant="link">{entry.moreLabel}</Button>
            </Tooltip>
          )}
        </div>
      ))}
    </>
  );
});
