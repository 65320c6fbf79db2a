import { alcohol } from './alcohol';
import { bakery } from './bakery';
import { beverages } from './beverages';
import { breakfast } from './breakfast';
import { dairy } from './dairy';
import { deli } from './deli';
import type { Department } from './department';
import { baby, catering, flowers, pets } from './family';
import { frozen } from './frozen';
import { health } from './health';
import { household } from './household';
import { meat } from './meat';
import { pantry } from './pantry';
import { plans } from './plans';
import { produce } from './produce';
import { snacks } from './snacks';

/** In the order of the menu. Product ids depend on this order: add new departments at the end. */
export const departments: Department[] = [
  produce,
  meat,
  deli,
  bakery,
  dairy,
  frozen,
  pantry,
  breakfast,
  snacks,
  beverages,
  alcohol,
  household,
  health,
  baby,
  pets,
  flowers,
  catering,
  plans,
];
