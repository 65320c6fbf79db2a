/*
 * Keeps a payment record in component state and merges partial changes into it.
 */
import { useState } from 'react';
import type { CartPayment } from '../../../shared/records/payment';

/** Payment record for forms outside of the checkout. */
export function useLocalPayment(initial: Partial<CartPayment> = { auth_capture: {} }) {
  const [payment, setPayment] = useState(initial);
  // Builds on the latest state, so several calls in one event all count. The merge is shallow: a
  // new `auth_capture` replaces the old one whole.
  const updatePayment = (changes: Partial<CartPayment>) => setPayment((previous) => ({ ...previous, ...changes }));
  return { payment, updatePayment };
}
