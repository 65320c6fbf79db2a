/*
 * Flattens the four groups of the departments menu into one list of links. Its caller passes the
 * menu in, so the list shows the same selection as the bar. Each click is reported with the name
 * of its group and the position within it.
 */
import { observer } from 'mobx-react-lite';
import { useId } from 'react';
import { AnalyticsLink } from '../../../shared/kit/AnalyticsLink';
import type { selectCategoriesMenu } from './departmentLinks';
import { texts } from './texts';

/** Groups of menu entries with their names for analytics. */
const GROUPS = {
  featuredDepartments: 'Featured Department link',
  prepend: 'Prepend link',
  categories: 'Category link',
  append: 'Appended link',
} as const;

/** Lists all entries of the departments bar, which may not fit all of them. */
export const AllDepartmentsMenu = observer(function AllDepartmentsMenu({
  menu,
}: {
  menu: ReturnType<typeof selectCategoriesMenu>;
}) {
  const id = useId();
  // The key order of `GROUPS` is the order on the page. `index` restarts at 0 in every group, so
  // the third category is reported with the label "2".
  const groups = Object.keys(GROUPS) as (keyof typeof GROUPS)[];
  return (
    <section className="nav-all-departments" aria-labelledby={id}>
      <h2 id={id}>{texts.browseAllDepartmentsMenuLabel}</h2>
      <ul>
        {groups.flatMap((group) =>
          menu[group].map(({ href, text }, index) => (
            <li key={`${group} ${href}`}>
              <AnalyticsLink
                href={href}
                clickAnalytics={{
                  category: `Category NavBar > All Departments > ${GROUPS[group]}`,
                  label: String(index),
                }}
              >
                {text}
              </AnalyticsLink>
            </li>
          )),
        )}
      </ul>
    </section>
  );
});
