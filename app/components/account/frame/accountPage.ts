import { createContext, use, useLayoutEffect } from 'react';
import { pageView } from '../../../shell/page';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';

/** What the frame of the account shows of a page. It stands in the `data` of the page's state. */
export interface AccountPageData {
  /** Names the window, and the last breadcrumb where there are no others. */
  title?: string;
  /** The last one heads the page. */
  breadcrumbs?: Breadcrumb[];
  /** Gives the page a look of its own. */
  section?: string;
}

/** The part of a state's record that shows a page within the account. */
export const accountPage = <Props extends object>(
  Page: Parameters<typeof pageView<Props>>[0],
  data?: Parameters<typeof pageView<Props>>[1],
) => pageView(Page, data, 'content@main.account');

export const HeadingContext = createContext<(heading: string | undefined) => void>(() => {});

/** Heads the account's page, in place of the last breadcrumb, while the component shows. */
export function useAccountHeading(heading: string | undefined) {
  const show = use(HeadingContext);
  useLayoutEffect(() => {
    show(heading);
    return () => show(undefined);
  }, [heading, show]);
}
