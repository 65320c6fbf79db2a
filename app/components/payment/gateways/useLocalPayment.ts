import { useState } from 'react';
import type { CartPayment } from '../../../shared/records/payment';

/** What is paid with, for a company's form where no order holds it. */
export function useLocalPayment(initial: Partial<CartPayment> = { auth_capture: {} }) {
  const [payment, setPayment] = useState(initial);
  const updatePayment = (changes: Partial<CartPayment>) => setPayment((known) => ({ ...known, ...changes }));
  return { payment, updatePayment };
}
