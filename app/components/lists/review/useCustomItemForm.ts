import { type ChangeEvent, type FormEvent, useState } from 'react';
import { PageStatus } from '../../../shell/PageAnnouncer';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Props of a form and its field that add free-text items to the in-store list. Must be called in an `observer`. */
export function useCustomItemForm() {
  const { cartService, get, lang } = useServices();
  const [name, setName] = useState('');
  return {
    form: {
      onSubmit(event: FormEvent) {
        event.preventDefault();
        if (!name.trim()) return;
        void cartService.addItem(name.trim(), 1);
        get(PageStatus).announce(lang.templateAsString(texts.aria.lineAdded, { name: name.trim(), count: 1 }));
        setName('');
      },
    },
    field: {
      maxLength: 200,
      value: name,
      onChange: (event: ChangeEvent<HTMLInputElement>) => setName(event.target.value),
    },
  };
}
