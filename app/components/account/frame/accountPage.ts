import { createContext, use, useLayoutEffect } from 'react';
import { pageView } from '../../../shell/page';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';

/** Account data in the `data` of a state. */
export interface AccountPageData {
  /** Document title, and the last breadcrumb unless `breadcrumbs` is set. */
  title?: string;
  /** The last one is the page heading. */
  breadcrumbs?: Breadcrumb[];
  /** Value of `data-section`, for page-specific styles. */
  section?: string;
}

/** View of a state within the account frame. */
export const accountPage = <Props extends object>(
  Page: Parameters<typeof pageView<Props>>[0],
  data?: Parameters<typeof pageView<Props>>[1],
) => pageView(Page, data, 'content@main.account');

export const HeadingContext = createContext<(heading: string | undefined) => void>(() => {});

/** Replaces the page heading while the component is mounted. */
export function useAccountHeading(heading: string | undefined) {
  const setHeading = use(HeadingContext);
  useLayoutEffect(() => {
    setHeading(heading);
    return () => setHeading(undefined);
  }, [heading, setHeading]);
}
