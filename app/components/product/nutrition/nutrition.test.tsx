/*
 * Checks the text that `NutritionTable` renders inside a services context, for a nested nutrient
 * and for an empty list.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { type Nutrient, NutritionTable } from './NutritionTable';

/**
 * Covers the empty quantity, which must add no text, and the unit, which must come out in lower
 * case.
 */
const fat = { name: 'Fat', quantity: '', children: [{ name: 'Saturated', quantity: '10', uom: 'MG' }] };

test.each<[string, Nutrient[], string]>([
  ['components and amounts', [fat], 'FatSaturated10mg'],
  ['nothing for an empty list', [], ''],
])('`NutritionTable` renders %s', (_, nutrients, rows) => {
  const { container } = render(
    <ServicesContext value={createServices()}>
      <NutritionTable nutrients={nutrients} />
    </ServicesContext>,
  );
  // The first `ul` is the outer list, so its text includes the sublist but not the heading.
  expect(container.querySelector('ul')?.textContent ?? container.textContent).toBe(rows);
});
