/*
 * Builds the table of choices that a shopper can make for configurable products, keyed by the flag
 * value that product lines use, such as config=steak. Each entry calls option, which fills in the
 * common fields and hands its compact choice text to parseChoices. Choice ids are computed from
 * the option id, so option ids have to stay unique across the whole table and not just within one
 * entry.
 */
import type { ConfigChoice, ConfigOption, ProductConfig } from '../../../app/shared/records/product';

/** Parses "Chocolate +2, Vanilla*": "+2" is the surcharge, "*" marks the default. */
const parseChoices = (firstId: number, text: string): ConfigChoice[] =>
  text.split(', ').map((choice, index) => {
    // The name group is lazy so that the optional surcharge and star are split off; a greedy one
    // would swallow both. The surcharge must come before the star, and a comma followed by a space
    // always ends a choice, so names cannot contain one. If the pattern does not match, the whole
    // text becomes the name.
    const [, name = choice, price, star] = choice.match(/^(.*?)(?: \+([\d.]+))?(\*)?$/) ?? [];
    // Ids follow the position: option 2 starts at 200, so its second choice, 1 inch, is 201 and
    // carries the default mark. Inserting a choice in the middle renumbers those after it. Without
    // a surcharge the price is 0, and without a star the default key is absent, not false.
    return { id: firstId + index, name, price: Number(price ?? 0), status: true, ...(star && { default: true }) };
  });

/**
 * The extra fields are spread last, so they override the values above them, which is how an option
 * becomes mandatory. Text and file options pass no choices and get no items key at all.
 */
const option = (
  id: number,
  name: string,
  type: ConfigOption['type'],
  items = '',
  more: Partial<ConfigOption> = {},
): ConfigOption => ({
  id,
  name,
  type,
  mandatory: false,
  status: true,
  ...(items && { items: parseChoices(id * 100, items) }),
  ...more,
});

/**
 * Sharing one object is harmless because option copies its fields. An option that needs further
 * fields spells out mandatory itself, as Picture does.
 */
const required = { mandatory: true };

/** Product options by the value of the flag "config". */
export const options: Record<string, ProductConfig> = {
  slice: {
    config_type: 'prep_style',
    has_pricing: false,
    options: [option(1, 'Thickness', 'single_selection', 'Shaved, Thin*, Medium, Thick', required)],
  },
  steak: {
    config_type: 'prep_style',
    has_pricing: false,
    options: [option(2, 'Cut', 'single_selection', '3/4 inch, 1 inch*, 1 1/2 inch', required)],
  },
  cake: {
    config_type: 'custom',
    has_pricing: true,
    lead_time: 1440,
    options: [
      option(
        3,
        'Size',
        'base_selection',
        '8 inch (serves 10)*, 10 inch (serves 16) +10, Two tiers (serves 30) +35',
        required,
      ),
      option(4, 'Flavor', 'single_selection', 'Vanilla, Chocolate, Red Velvet +2, Lemon, Marble', required),
      option(5, 'Filling', 'single_selection', 'Buttercream, Strawberry, Raspberry +1.5'),
      option(
        6,
        'Decorations',
        'multiple_selection',
        'Roses +3, Sprinkles +1, Fresh Berries +4, Candles +1.5, Gold Leaf +6',
        {
          maximum_selection: 3,
        },
      ),
      option(7, 'Message', 'text', '', { max_length: 30, default: 'Happy Birthday, Sam!' }),
      option(8, 'Notes for the baker', 'text_field', '', { max_length: 200, default: 'Colors, allergies…' }),
    ],
  },
  photoCake: {
    config_type: 'custom',
    has_pricing: true,
    lead_time: 2880,
    options: [
      option(9, 'Size', 'base_selection', 'Quarter sheet*, Half sheet +15, Full sheet +35', required),
      option(10, 'Flavor', 'single_selection', 'Vanilla*, Chocolate', required),
      option(11, 'Picture', 'file', '', { mandatory: true, price: 5 }),
      option(12, 'Message', 'text', '', { max_length: 40, price: 2, default: 'Congratulations!' }),
    ],
  },
  cupcakes: {
    config_type: 'custom',
    has_pricing: false,
    lead_time: 240,
    options: [
      option(13, 'Flavors', 'multiple_selection', 'Vanilla, Chocolate, Red Velvet, Lemon, Carrot, Coconut', {
        mandatory: true,
        maximum_selection: 4,
      }),
    ],
  },
  sandwich: {
    config_type: 'custom',
    has_pricing: true,
    lead_time: 30,
    options: [
      option(14, 'Bread', 'single_selection', 'White, Whole Wheat*, Rye, Gluten Free +1.5', required),
      option(15, 'Extras', 'multiple_selection', 'Avocado +1.5, Bacon +2, Extra Cheese +1, Pickles, Jalapeños'),
    ],
  },
  bouquet: {
    config_type: 'custom',
    has_pricing: true,
    options: [
      option(16, 'Size', 'base_selection', 'Small*, Medium +10, Generous +20', required),
      option(17, 'Card', 'text', '', { max_length: 80, price: 1.5, default: 'With love' }),
    ],
  },
  tray: {
    config_type: 'custom',
    has_pricing: true,
    lead_time: 1440,
    options: [
      option(18, 'Guests', 'base_selection', '12 guests*, 20 guests +25, 30 guests +45', required),
      option(19, 'Plates and Forks', 'single_selection', 'None*, For everybody +6'),
    ],
  },
};
