/*
 * Serves a shopper's loyalty cards, purchase history and wallet pass. Cards live on
 * `shopper.user`, whereas purchases and passes are kept per shopper by memoized functions. Card
 * replies pass through `withBarcode`, so the barcode number is derived on the way out and not
 * stored.
 */
import dayjs from 'dayjs';
import * as v from 'valibot';
import { HttpError, memoizeByOwner, parseJsonBody, type RouteModule, requireRegistered, type Shopper } from '../world';

/**
 * Loose objects let extra fields such as `primary_card` through; a strict list of keys would lose
 * them.
 */
const cardsBody = v.object({
  loyalty_cards: v.array(
    v.looseObject({ card_number: v.pipe(v.string(), v.regex(/^\d{12}$/, 'A card number has 12 digits.')) }),
  ),
});

/** Purchases with the loyalty card, newest first. */
const transactionsOf = memoizeByOwner(({ seed }: Shopper) =>
  Array.from({ length: seed?.hasHistory ? 47 : 0 }, (_, index) => ({
    transaction_time: dayjs()
      .subtract(index * 6 + 2, 'day')
      .hour(9 + (index % 9))
      .minute((index * 7) % 60)
      .format('YYYY-MM-DDTHH:mm:00'),
    location: index % 5 ? 'Dunmore Chapel Hill' : 'Dunmore Ninth Street',
    amount: (12 + ((index * 1777) % 9000) / 100).toFixed(2),
  })),
);

/**
 * The array itself is the store: the wallet route below changes it in place.
 */
const passesOf = memoizeByOwner((_: Shopper): { url: string }[] => []);

export const loyalty: RouteModule = (app, world) => {
  app.get('/loyalty_cards', (context) =>
    context.json({ loyalty_cards: context.var.shopper.user.loyalty_cards?.map(withBarcode) ?? [] }),
  );
  app.put('/loyalty_cards', async (context) => {
    const shopper = requireRegistered(context);
    const { loyalty_cards } = await parseJsonBody(context, cardsBody);
    const currentCards = shopper.user.loyalty_cards ?? [];
    // The body is the complete new list, so cards left out of it are dropped. Spread order
    // matters: a known card keeps its balance and other fields, a new one starts at 0 points.
    // Without `primary_card`, the first card becomes primary and the rest do not.
    shopper.user = {
      ...shopper.user,
      loyalty_cards: loyalty_cards.map(({ card_number, primary_card }, index) => ({
        points_balance: 0,
        ...currentCards.find((card) => card.card_number === card_number),
        card_number,
        primary_card: primary_card === undefined ? index === 0 : Boolean(primary_card),
      })),
    };
    return context.json({ loyalty_cards: shopper.user.loyalty_cards?.map(withBarcode) });
  });
  app.get('/loyalty_cards/transactions', (context) => {
    const transactions = transactionsOf(context.var.shopper);
    // Query values are strings, hence `Number`. With 47 purchases, an offset of 40 and the default
    // limit return the last 7, while `total_count` remains 47.
    const limit = Number(context.req.query('limit') ?? 20);
    const offset = Number(context.req.query('offset') ?? 0);
    return context.json({
      total_count: transactions.length,
      transactions: transactions.slice(offset, offset + limit),
    });
  });
  app.get('/passes/loyaltycard', (context) => context.json({ items: passesOf(context.var.shopper) }));
  app.post('/passes/loyaltycard', (context) => {
    const shopper = requireRegistered(context);
    // Covers both a missing list and an empty one.
    if (!shopper.user.loyalty_cards?.length) throw new HttpError(400, 40009, 'Please add your loyalty card first.');
    // Inserts into an empty array and replaces the entry of a filled one, so a shopper has at most
    // one pass however often this is called.
    passesOf(shopper).splice(0, 1, { url: `${world.outsideUrl}/wallet/${shopper.user.id}` });
    return context.json({});
  });
};

/** The last digit is omitted, because the barcode has its own check digit there. */
const withBarcode = <Card extends { card_number: string }>(card: Card) => ({
  ...card,
  barcode_number: card.card_number.slice(0, 11),
});
