import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    allDepartmentsMenuLabel: 'All Departments',
    browseAllDepartmentsMenuLabel: 'Browse All Departments',
    featuredMenuLabel: 'Featured',
    aria: {
      storeDepartmentsNavigation: 'Store Departments Navigation',
    },
  },
  above,
);
