/*
 * Shows the settings table with a save button and reports the outcome in a notice. Edits live in
 * the store from `useNotificationChoices`, while the local state tracks just the progress of
 * saving.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { Notice } from '../Notice';
import { NotificationSettingsTable, useNotificationChoices } from './NotificationSettingsTable';
import { texts } from './texts';

/** Notification settings of the account. */
export const NotificationsPage = observer(function NotificationsPage() {
  const { click } = useAnalyticsProps();
  const choices = useNotificationChoices();
  const [state, setState] = useState<'choosing' | 'saving' | 'saved' | 'failed'>('choosing');

  async function updateNotifications() {
    setState('saving');
    try {
      // `save()` gives false if a setting changed during the request. No success notice appears
      // then, because that change is still unsaved.
      setState((await choices.save()) ? 'saved' : 'choosing');
    } catch {
      // Also reached if the settings never loaded.
      setState('failed');
    }
  }

  // Change events bubble up from the controls, so an edit clears an old notice but leaves a
  // running save marked as `saving`.
  return (
    <div
      className="notifications"
      onChange={() => setState((current) => (current === 'saving' ? current : 'choosing'))}
    >
      <NotificationSettingsTable choices={choices} showGroupTitles />
      <div className="notifications-save">
        <Button
          loading={state === 'saving'}
          onClick={() => void updateNotifications()}
          {...click('notification preferences', 'submit')}
        >
          {texts.saveChanges}
        </Button>
      </div>
      {state === 'failed' && <Notice type="error">{texts.notificationsNotSaved}</Notice>}
      {state === 'saved' && <Notice type="success">{texts.notificationsSaved}</Notice>}
    </div>
  );
});
