import { type ComponentType, useEffect, useReducer } from 'react';

type Load<Props> = () => Promise<ComponentType<Props>>;

const fetched = new Map<unknown, unknown>();

/** Fetches a component, so that it is there when it is to be drawn. After a failure the next call tries again. */
export async function fetchComponent<Props>(load: Load<Props>) {
  if (!fetched.has(load)) fetched.set(load, await load());
}

/** A component whose code comes when it is wanted; nothing until then. */
export function useOnDemand<Props>(load: Load<Props>, isWanted = true) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    if (isWanted && !fetched.has(load)) fetchComponent(load).then(redraw, () => {});
  }, [load, isWanted]);
  return fetched.get(load) as ComponentType<Props> | undefined;
}
