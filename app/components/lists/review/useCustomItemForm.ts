import { type ChangeEvent, type FormEvent, useState } from 'react';
import type { CartReview } from '../../cart/core/cartReview';

/** Props of a form and its field that add free-text items to the in-store list. */
export function useCustomItemForm(review: CartReview) {
  const [name, setName] = useState('');
  return {
    form: {
      onSubmit(event: FormEvent) {
        event.preventDefault();
        if (!name.trim()) return;
        review.addCustomItem(name.trim());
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
