/*
 * Shows a button that gives way to a form for the list's name and saves the trimmed name through
 * the list service. The state `name` alone decides which of the two is visible: a string is the
 * text in the form, while undefined and null both mean the button. Null tells that the form was
 * closed, so the button takes the focus back; undefined, at the first render, leaves the focus
 * alone.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
import { focusOnMount } from '../../../shared/hooks/focus';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { TextField } from '../../../shared/kit/TextField';
import type { SavedList } from '../../../shared/records/savedList';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Button and form for changing the list's name. */
export const ListName = observer(function ListName({ list }: { list: SavedList }) {
  const services = useServices();
  const { click } = useAnalyticsProps();
  const [name, setName] = useState<string | null>();

  if (typeof name !== 'string')
    return (
      <Button
        ref={name === null ? focusOnMount : undefined}
        variant="outline"
        size="small"
        iconBefore="icon-edit"
        {...click('account list edit name button', 'click')}
        onClick={() => setName(list.name)}
      >
        {texts.editName}
      </Button>
    );

  async function editName(event: FormEvent) {
    event.preventDefault();
    services.analytics.logEvent('account list name', 'submit');
    // Closes the form before the request ends; a blank name only closes it. `name` still holds the
    // typed text in this call, so a name that isn't accepted can be put back into a reopened form.
    setName(null);
    if (!name?.trim()) return;
    const isAccepted = await services.list.update({ ...list, name: name.trim() });
    if (!isAccepted) setName(name);
  }

  return (
    <form onSubmit={editName}>
      <TextField
        autoFocus
        required
        label={texts.saveForLaterListName}
        hideLabel
        maxLength={100}
        value={name}
        onChange={(event) => setName(event.target.value)}
      />
      <Button type="submit" {...click('account list save name button', 'click')}>
        {texts.save}
      </Button>
    </form>
  );
});
