/** For who only wants to know whether something went well, or whether the shopper said yes. */
export const succeeds = (answer: Promise<unknown>): Promise<boolean> =>
  answer.then(
    () => true,
    () => false,
  );
