/** Per serving, in grams unless the name says otherwise. */
type Row = [
  serving: string,
  calories: number,
  fat: number,
  saturated: number,
  cholesterolMg: number,
  sodiumMg: number,
  carbohydrate: number,
  fiber: number,
  sugars: number,
  protein: number,
];

/**
 * Rows are read by position, and nine of the ten entries are plain numbers, so two swapped values
 * still compile and end up under the wrong name. The beef row reads as 230 calories, 15 g fat, 6 g
 * of it saturated, 75 mg cholesterol, 75 mg sodium, no carbohydrate, fiber or sugars, and 22 g
 * protein. Percentages, calcium and iron are not stored, because nutritionFacts derives them.
 */
const nutrition: Record<string, Row> = {
  babyfood: ['1 pouch (99g)', 60, 0, 0, 0, 5, 14, 2, 11, 0],
  beans: ['1/2 cup (130g)', 110, 0.5, 0, 0, 130, 20, 7, 1, 7],
  beef: ['4 oz (112g)', 230, 15, 6, 75, 75, 0, 0, 0, 22],
  berries: ['1 cup (140g)', 70, 0.5, 0, 0, 0, 17, 4, 12, 1],
  bread: ['1 slice (45g)', 110, 1.5, 0, 0, 170, 21, 2, 3, 4],
  butter: ['1 tbsp (14g)', 100, 11, 7, 30, 90, 0, 0, 0, 0],
  cake: ['1 slice (100g)', 370, 18, 9, 65, 300, 49, 1, 35, 4],
  candy: ['1 piece (30g)', 150, 8, 5, 5, 15, 18, 1, 16, 2],
  cereal: ['1 cup (39g)', 150, 2, 0.5, 0, 190, 32, 4, 9, 4],
  cheese: ['1 oz (28g)', 110, 9, 5, 30, 180, 1, 0, 0, 7],
  chips: ['1 oz (28g)', 150, 9, 1, 0, 160, 16, 1, 1, 2],
  cookie: ['2 cookies (30g)', 140, 7, 3, 10, 95, 20, 1, 11, 1],
  crackers: ['6 crackers (30g)', 140, 5, 1, 0, 230, 20, 1, 2, 3],
  deli: ['2 oz (56g)', 70, 2, 0.5, 30, 480, 1, 0, 1, 11],
  egg: ['1 serving (50g)', 70, 5, 1.5, 185, 70, 0, 0, 0, 6],
  fish: ['4 oz (112g)', 150, 6, 1, 60, 90, 0, 0, 0, 23],
  flour: ['1/4 cup (30g)', 110, 0, 0, 0, 0, 23, 1, 0, 3],
  fruit: ['1 medium (150g)', 80, 0, 0, 0, 0, 21, 4, 15, 1],
  greens: ['3 cups (85g)', 20, 0, 0, 0, 45, 3, 2, 0, 2],
  icecream: ['2/3 cup (96g)', 240, 14, 9, 60, 60, 25, 0, 22, 4],
  juice: ['8 fl oz (240ml)', 110, 0, 0, 0, 0, 26, 0, 22, 1],
  meal: ['1 cup (245g)', 260, 11, 3, 45, 690, 25, 3, 5, 16],
  milk: ['1 cup (240ml)', 150, 8, 5, 35, 120, 12, 0, 12, 8],
  nuts: ['1/4 cup (28g)', 170, 15, 1.5, 0, 90, 6, 3, 1, 6],
  oil: ['1 tbsp (15ml)', 120, 14, 2, 0, 0, 0, 0, 0, 0],
  pasta: ['2 oz (56g)', 200, 1, 0, 0, 0, 42, 3, 2, 7],
  pastry: ['1 piece (60g)', 230, 11, 6, 35, 240, 28, 1, 8, 4],
  pizza: ['1/4 pizza (128g)', 310, 13, 6, 25, 650, 35, 2, 5, 13],
  plantmilk: ['1 cup (240ml)', 90, 4, 0.5, 0, 100, 13, 2, 4, 2],
  pork: ['4 oz (112g)', 180, 9, 3, 70, 320, 0, 0, 0, 23],
  poultry: ['4 oz (112g)', 130, 3, 1, 70, 75, 0, 0, 0, 25],
  rice: ['1/4 cup dry (45g)', 160, 0.5, 0, 0, 0, 35, 1, 0, 3],
  salad: ['1/2 cup (120g)', 180, 11, 1.5, 5, 360, 17, 3, 3, 4],
  sauce: ['1/2 cup (125g)', 70, 2.5, 0, 0, 410, 10, 2, 6, 2],
  soda: ['12 fl oz (355ml)', 140, 0, 0, 0, 35, 38, 0, 37, 0],
  soup: ['1 cup (245g)', 110, 3, 0.5, 10, 680, 15, 2, 3, 6],
  spread: ['2 tbsp (32g)', 150, 9, 1.5, 0, 90, 12, 1, 9, 4],
  vegetable: ['1 cup (85g)', 30, 0, 0, 0, 30, 7, 2, 3, 1],
  yogurt: ['1 container (150g)', 130, 3, 1.5, 10, 55, 14, 0, 11, 14],
};

/**
 * Joins number and unit without a space and without rounding, so 1.5 and g give 1.5g. Computed
 * amounts therefore have to be rounded before they come here, as the calcium and iron lines do.
 */
const unit = (amount: number, name: string) => `${amount}${name}`;
/**
 * Both arguments must be in the same unit, which is why sodium is divided by 2300 and not by 2.3.
 * The result is a whole percentage: 15 g of fat out of 78 is 19.2 and becomes 19%. There is no cap
 * at 100.
 */
const daily = (amount: number, whole: number) => `${Math.round((amount / whole) * 100)}%`;

/** Returns the nutrition facts panel. `level` is the indentation. */
export function nutritionFacts(kind: string, servings: string) {
  // A key that is not in the table yields undefined here, even though the Record type promises a
  // Row for any string.
  const row = nutrition[kind];
  // Stops a misspelled key with a message that names it. Without this check the destructuring
  // below would fail with a general TypeError that does not say which key was wrong.
  if (!row) throw new Error(`Unknown nutrition key: "${kind}"`);
  // The order of these names has to follow Row exactly. Calcium and iron are worked out from
  // protein alone: with 22 g, calcium is 22 * 18 = 396mg or 30%, and iron is 22 / 10 = 2.2mg or
  // 12%. Changing a protein value in the table thus moves three lines of the panel.
  const [amount, calories, fat, saturated, cholesterol, sodium, carbohydrate, fiber, sugars, protein] = row;
  return {
    data: {
      amount,
      per_container: servings,
      fields: [
        { name: 'Calories', amount: String(calories), level: 0 },
        { name: 'Total Fat', amount: unit(fat, 'g'), daily_value: daily(fat, 78), level: 0 },
        { name: 'Saturated Fat', amount: unit(saturated, 'g'), daily_value: daily(saturated, 20), level: 1 },
        { name: 'Cholesterol', amount: unit(cholesterol, 'mg'), daily_value: daily(cholesterol, 300), level: 0 },
        { name: 'Sodium', amount: unit(sodium, 'mg'), daily_value: daily(sodium, 2300), level: 0 },
        {
          name: 'Total Carbohydrate',
          amount: unit(carbohydrate, 'g'),
          daily_value: daily(carbohydrate, 275),
          level: 0,
        },
        { name: 'Dietary Fiber', amount: unit(fiber, 'g'), daily_value: daily(fiber, 28), level: 1 },
        { name: 'Total Sugars', amount: unit(sugars, 'g'), level: 1 },
        { name: 'Protein', amount: unit(protein, 'g'), level: 0 },
      ],
      secondary_fields: [
        {
          name: 'Calcium',
          amount: unit(Math.round(protein * 18), 'mg'),
          daily_value: daily(protein * 18, 1300),
          level: 0,
        },
        { name: 'Iron', amount: unit(Math.round(protein) / 10, 'mg'), daily_value: daily(protein / 10, 18), level: 0 },
      ],
    },
  };
}
