import { type ComponentType, useEffect, useReducer } from 'react';
import type { Services } from '../../shell/services';

type Load<Props> = () => Promise<ComponentType<Props>>;

const fetched = new Map<unknown, unknown>();

/** Fetches a component, so that it is there when it is to be drawn. After a failure the next call tries again. */
export async function fetchComponent<Props>(load: Load<Props>) {
  if (!fetched.has(load)) fetched.set(load, await load());
}

/** Fetches a component that the first page shows without as soon as the shopper does something. Returns what ends it. */
export const fetchOnAction = <Props>({ rootScope }: Services, load: Load<Props>) =>
  rootScope.on('firstAction', () => {
    fetchComponent(load).catch(() => {});
  });

/** A component whose code comes when it is wanted; nothing until then. */
export function useOnDemand<Props>(load: Load<Props>, isWanted = true) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const component = fetched.get(load) as ComponentType<Props> | undefined;
  const isMissing = isWanted && !component;
  useEffect(() => {
    if (isMissing) fetchComponent(load).then(redraw, () => {});
  }, [load, isMissing]);
  return component;
}
