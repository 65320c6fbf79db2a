/*
 * Renders a breadcrumb trail that starts with a link to the home page. The crumbs passed in follow
 * in their order, as links if they have a `state` and as plain text otherwise. Clicks are reported
 * to analytics under a category that a crumb can override.
 */
import type { TransitionOptions } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { AnalyticsLink } from '../../../shared/kit/AnalyticsLink';
import { FontIcon } from '../../../shared/kit/Icon';
import type { Breadcrumb } from './PageHeader';
import './Breadcrumbs.css';
import { texts } from './texts';

/**
 * Widens `Breadcrumb` so that a label can be any React content and a link can carry its own
 * transition options.
 */
export interface Crumb extends Omit<Breadcrumb, 'label'> {
  label: ReactNode;
  options?: TransitionOptions;
  /** Name of a click, for analytics. */
  analyticsCategory?: string;
}

/** The last breadcrumb is the current page unless `isOverlay` is set. */
export const Breadcrumbs = observer(function Breadcrumbs({
  crumbs,
  isOverlay,
}: {
  crumbs: Crumb[];
  isOverlay?: boolean;
}) {
  const { aria } = texts;
  return (
    <nav aria-label={aria.breadcrumbTrail}>
      <ol className="breadcrumbs">
        <li>
          <AnalyticsLink
            to="main.home"
            aria-label={aria.goToHomepage}
            clickAnalytics={{ category: 'breadcrumbs home link' }}
          >
            <FontIcon className="icon-home" />
          </AnalyticsLink>
        </li>
        {crumbs.map(({ label, state, params, options, analyticsCategory: category = 'breadcrumbs link' }, index) => {
          // The home link is not part of `crumbs`, so with three crumbs the one at index 2 is
          // current. In an overlay no crumb is marked.
          const current = !isOverlay && index === crumbs.length - 1 ? 'page' : undefined;
          // Labels may be React nodes and `state` may be missing, so the position is the key.
          return (
            <li key={index}>
              <FontIcon className="icon-chevron-right" />
              {state ? (
                <AnalyticsLink
                  to={state}
                  params={params}
                  options={options}
                  aria-current={current}
                  clickAnalytics={{ category }}
                >
                  {label}
                </AnalyticsLink>
              ) : (
                <span aria-current={current}>{label}</span>
              )}
            </li>
          );
        })}
      </ol>
    </nav>
  );
});
