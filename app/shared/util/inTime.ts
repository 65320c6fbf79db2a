const PATIENCE = 1000;

/** For what one can do without: a page comes without its ornaments when they take too long, or can't be had. */
export const inTime = <Value>(answer: Promise<Value>, otherwise: Value, patience = PATIENCE): Promise<Value> =>
  Promise.race([
    answer.catch(() => otherwise),
    new Promise<Value>((resolve) => setTimeout(resolve, patience, otherwise)),
  ]);
