/*
 * Adds the labels of the departments bar and its dropdowns to the parent's texts, with the
 * landmark's name under `aria`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    allDepartmentsMenuLabel: 'All Departments',
    browseAllDepartmentsMenuLabel: 'Browse All Departments',
    featuredMenuLabel: 'Featured',
    aria: {
      storeDepartmentsNavigation: 'Store Departments Navigation',
    },
  },
  parentTexts,
);
