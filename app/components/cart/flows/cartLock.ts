const NAME = 'kovra-cart';

/** Runs a change of the cart in a time in which no order takes its place. Whoever had to wait finds another cart. */
export async function whileCartStays<Value>(change: (hasWaited: boolean) => Promise<Value>): Promise<Value> {
  const { locks } = navigator;
  if (!locks) return change(false);
  const answer = await locks.request(NAME, { mode: 'shared', ifAvailable: true }, (lock) =>
    lock ? change(false).then((value) => ({ value })) : undefined,
  );
  return answer ? answer.value : locks.request(NAME, { mode: 'shared' }, () => change(true));
}

/** Runs what puts another cart in the place of this one, in a time in which no page of the shopper's changes it. */
export const whileCartRests = <Value>(exchange: () => Promise<Value>): Promise<Value> =>
  navigator.locks ? navigator.locks.request(NAME, exchange) : exchange();
