const PATIENCE = 1000;

/** For what only decorates a page: it comes without when that takes too long, or can't be had. */
export const inTime = <Value>(answer: Promise<Value>, otherwise: Value): Promise<Value> =>
  Promise.race([
    answer.catch(() => otherwise),
    new Promise<Value>((resolve) => setTimeout(resolve, PATIENCE, otherwise)),
  ]);
